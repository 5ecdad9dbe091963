/*
 * Copies the template on the first activation and keeps that copy through later ones. Before each
 * render, UpdateTexture compares the image's size in pixels with its texture, and Show gives a new
 * texture to both the image and the subscene's camera when they differ. Deactivation ends this and
 * switches the copy off.
 */
namespace Vell.Game.Menu;

/// <summary>Shows a subscene in the image on the same object, at the resolution of the screen. The subscene is active only while the image is.</summary>
public sealed class SubsceneImage : Component
{
    static readonly Material opaque = CreateOpaqueMaterial();

    [Authored] public RawImage RawImage = null!;

    /// <summary>The template of the subscene, which has a <see cref="Subscene"/> component.</summary>
    [Authored] public SceneObject Template = null!;

    [Inject] readonly SubsceneManager subsceneManager = null!;
    [Inject] readonly Instantiator instantiator = null!;

    Subscene? subscene;

    protected override void Activated()
    {
        subscene ??= CreateSubscene();
        subscene.Object.SetActive(true);
        World.OnBeforeRender += UpdateTexture;
    }

    protected override void Deactivated()
    {
        World.OnBeforeRender -= UpdateTexture;
        // The copy lives under the manager, not under this object, so it can be destroyed first.
        if (!subscene.IsAlive()) return;
        Show(null);
        subscene.Object.SetActive(false);
    }

    protected override void Destroyed()
    {
        if (subscene.IsAlive()) subscene.Object.Destroy();
    }

    Subscene CreateSubscene()
    {
        var newSubscene = instantiator.Copy<Subscene>(Template, subsceneManager.Transform);
        if (newSubscene.TreatAsOpaque) RawImage.Material = opaque;
        return newSubscene;
    }

    void UpdateTexture()
    {
        // An image that is disabled, culled or without a canvas counts as size zero, which turns
        // the camera off but keeps this check running. Otherwise 200 by 100.4 units at 2 pixels
        // per unit give 400 by 201.
        var size = RawImage.IsActiveAndEnabled && !RawImage.IsCulled && RawImage.Canvas is { } canvas ? RawImage.Rect.Rect.Size * canvas.PixelsPerUnit : default;
        int width = (int)MathF.Round(size.X), height = (int)MathF.Round(size.Y);
        if (width <= 0 || height <= 0) Show(null);
        else if (RawImage.Texture is not { } current || current.Width != width || current.Height != height) Show(new(subscene!.Object.Name, width, height));
    }

    void Show(RenderTexture? texture)
    {
        RawImage.Texture = texture;
        subscene!.Show(texture);
    }

    static Material CreateOpaqueMaterial()
    {
        var material = new Material("Opaque set", Shaders.RenderedPicture);
        material.Set("RT_IGNORE_ALPHA", 1);
        return material;
    }
}
