using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.ArtFader;

/// <summary>
/// Tints and fades all renderers of a piece of art together. Lenses that act on one property are multiplied; materials that others share
/// stay as they are, and a renderer is rewritten only after a change, just before it is drawn.
/// </summary>
public class ArtFader : Component
{
    /// <summary>The renderer's own colour; every other name is a parameter of its material.</summary>
    public const string ColorId = "_Color";

    readonly List<FaderLens> lenses = [];
    readonly LensManager<ArtFaderRendererLens> rendererLensManager = new();
    readonly Dictionary<string, Vector4> factors = [];
    bool isDirty;

    public FaderOpacityLens RequestOpacityLens() => Add(new FaderOpacityLens());
    public FaderColorLens RequestColorLens(string propertyId = ColorId) => Add(new FaderColorLens { PropertyId = propertyId });
    public FaderVectorLens RequestVectorLens(string propertyId) => Add(new FaderVectorLens { PropertyId = propertyId });
    public FaderNumberLens RequestNumberLens(string propertyId) => Add(new FaderNumberLens { PropertyId = propertyId });

    public ArtFaderRendererLens RequestRendererLens(Renderer r)
    {
        var lens = rendererLensManager.CreateLens();
        lens.Attach(this, r);
        return lens;
    }

    public void SetDirty()
    {
        if (isDirty) return;
        isDirty = true;
        var renderers = rendererLensManager.TypedLenses;
        for (int i = renderers.Count - 1; i >= 0; i--) renderers[i].IsDirty.UpdateValue(true);
    }

    /// <summary>The product of all lenses, by property.</summary>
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
