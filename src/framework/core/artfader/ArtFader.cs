using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.ArtFader;

/// <summary>
/// Tints and fades all renderers of a piece of art together. Lenses for the same property are multiplied. Shared materials aren't modified.
/// A renderer is updated only after a change, right before it is drawn.
/// </summary>
public class ArtFader : Component
{
    /// <summary>The property ID of the renderer's own colour. All other IDs are parameters of its material.</summary>
    public const string ColorId = "_Color";

    readonly List<FaderLens> lenses = [];
    readonly LensManager<ArtFaderRendererLens> rendererLensManager = new();
    readonly Dictionary<string, Vector4> factors = [];
    bool isDirty;

    public FaderOpacityLens RequestOpacityLens() => Add(new FaderOpacityLens());
    public FaderColorLens RequestColorLens(string propertyId = ColorId) => Add(new FaderColorLens { PropertyId = propertyId });
    public FaderVectorLens RequestVectorLens(string propertyId) => Add(new FaderVectorLens { PropertyId = propertyId });
    public FaderNumberLens RequestNumberLens(string propertyId) => Add(new FaderNumberLens { PropertyId = propertyId });

    /// <summary>Adds a renderer, which is tinted and faded until the lens is finished.</summary>
    public ArtFaderRendererLens RequestRendererLens(Renderer renderer)
    {
        var lens = rendererLensManager.CreateLens();
        lens.Attach(this, renderer);
        return lens;
    }

    public void SetDirty()
    {
        if (isDirty) return;
        isDirty = true;
        var rendererLenses = rendererLensManager.TypedLenses;
        for (int i = rendererLenses.Count - 1; i >= 0; i--) rendererLenses[i].IsDirty.UpdateValue(true);
    }

    /// <summary>Returns the product of all lenses for each property.</summary>
    internal Dictionary<string, Vector4> GetFactors()
    {
        if (!isDirty) return factors;
        isDirty = false;
        factors.Clear();
        foreach (var lens in lenses)
            factors[lens.PropertyId] = factors.TryGetValue(lens.PropertyId, out var factor) ? factor * lens.Factor : lens.Factor;
        return factors;
    }

    T Add<T>(T lens) where T : FaderLens
    {
        lens.Fader = this;
        lenses.Add(lens);
        lens.Always(() =>
        {
            lenses.Remove(lens);
            SetDirty();
        });
        SetDirty();
        return lens;
    }
}
