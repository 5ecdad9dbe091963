using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.ArtFader;

/// <summary>Applies a fader to one renderer. When the lens is finished, the renderer looks as it did without the fader.</summary>
public class ArtFaderRendererLens : Lens
{
    ArtFader fader = null!;
    Color originalColor, writtenColor;
    Material sharedMaterial = null!, writtenMaterial = null!;

    /// <summary>A copy of the shared material. It is kept even while unused, because a fade needs it in each frame.</summary>
    Material? materialCopy;

    public Renderer Renderer { get; private set; } = null!;

    /// <summary>Whether <see cref="UpdatePropertyBlock"/> has something to do.</summary>
    public IDiscernible<bool> NeedsUpdate => IsDirty;

    internal DiscernibleStruct<bool> IsDirty { get; } = new(false);

    internal void Attach(ArtFader fader, Renderer renderer)
    {
        (this.fader, Renderer) = (fader, renderer);
        originalColor = writtenColor = renderer.Color;
        sharedMaterial = writtenMaterial = renderer.Material;
        IsDirty.UpdateValue(true);
        Always(Restore);
    }

    /// <summary>Applies the fader's current factors to the renderer's colour and material, if they have changed.</summary>
    public void UpdatePropertyBlock()
    {
        if (!IsDirty.Current) return;
        // Other code may have changed the colour or material since the last update. The lenses then apply to the new values.
        if (Renderer.Color != writtenColor) originalColor = Renderer.Color;
        if (Renderer.Material != writtenMaterial) (sharedMaterial, materialCopy) = (Renderer.Material, null);

        var color = originalColor;
        writtenMaterial = sharedMaterial;
        materialCopy?.CopyValuesFrom(sharedMaterial);
        foreach (var (property, factor) in fader.GetFactors())
        {
            if (property == ArtFader.ColorId)
                color = new(originalColor.R * factor.X, originalColor.G * factor.Y, originalColor.B * factor.Z, originalColor.A * factor.W);
            else if (sharedMaterial.Has(property))
                (writtenMaterial = materialCopy ??= sharedMaterial.Copy()).Set(property, sharedMaterial.Get(property) * factor);
        }
        (Renderer.Color, Renderer.Material) = (writtenColor = color, writtenMaterial);
        IsDirty.UpdateValue(false);
    }

    void Restore()
    {
        if (!Renderer.IsAlive()) return;
        if (Renderer.Color == writtenColor) Renderer.Color = originalColor;
        if (Renderer.Material == writtenMaterial) Renderer.Material = sharedMaterial;
    }
}
