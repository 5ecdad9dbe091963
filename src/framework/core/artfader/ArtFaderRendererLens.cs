using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.ArtFader;

/// <summary>Applies a fader to one renderer. When the lens is finished, the renderer looks as it did without the fader.</summary>
public class ArtFaderRendererLens : Lens
{
    ArtFader fader = null!;
    Color ownColor, writtenColor;
    Material sharedMaterial = null!, writtenMaterial = null!;

    /// <summary>A copy of the shared material. It is kept even while unused, because a fade needs it in each frame.</summary>
    Material? ownMaterial;

    public Renderer Renderer { get; private set; } = null!;

    /// <summary>Whether <see cref="UpdatePropertyBlock"/> has something to do.</summary>
    public IDiscernible<bool> NeedsUpdate => IsDirty;

    internal DiscernibleStruct<bool> IsDirty { get; } = new(false);

    internal void Attach(ArtFader fader, Renderer renderer)
    {
        (this.fader, Renderer) = (fader, renderer);
        ownColor = writtenColor = renderer.Color;
        sharedMaterial = writtenMaterial = renderer.Material;
        IsDirty.UpdateValue(true);
        Always(Restore);
    }

    public void UpdatePropertyBlock()
    {
        if (!IsDirty.Current) return;
        // Other code may have changed the colour or material since the last update. The lenses then apply to the new values.
        if (Renderer.Color != writtenColor) ownColor = Renderer.Color;
        if (Renderer.Material != writtenMaterial) (sharedMaterial, ownMaterial) = (Renderer.Material, null);

        var color = ownColor;
        writtenMaterial = sharedMaterial;
        ownMaterial?.CopyValuesFrom(sharedMaterial);
        foreach (var (property, factor) in fader.GetFactors())
        {
            if (property == ArtFader.ColorId)
                color = new(ownColor.R * factor.X, ownColor.G * factor.Y, ownColor.B * factor.Z, ownColor.A * factor.W);
            else if (sharedMaterial.Has(property))
                (writtenMaterial = ownMaterial ??= sharedMaterial.Copy()).Set(property, sharedMaterial.Get(property) * factor);
        }
        (Renderer.Color, Renderer.Material) = (writtenColor = color, writtenMaterial);
        IsDirty.UpdateValue(false);
    }

    void Restore()
    {
        if (!Renderer.IsAlive()) return;
        if (Renderer.Color == writtenColor) Renderer.Color = ownColor;
        if (Renderer.Material == writtenMaterial) Renderer.Material = sharedMaterial;
    }
}
