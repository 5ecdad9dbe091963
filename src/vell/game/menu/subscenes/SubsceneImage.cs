namespace Vell.Game.Menu;

/// <summary>Shows a set in the picture beside it, as sharp as the screen. The set lives and rests with the picture.</summary>
public sealed class SubsceneImage : Component
{
    static readonly Material opaque = CreateOpaqueMaterial();

    [Authored] public RawImage RawImage = null!;

    /// <summary>Has a <see cref="Subscene"/>.</summary>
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
        var made = instantiator.Copy<Subscene>(Template, subsceneManager.Transform);
        if (made.TreatAsOpaque) RawImage.Material = opaque;
        return made;
    }

    void UpdateTexture()
    {
        var size = RawImage.IsActiveAndEnabled && !RawImage.IsCulled && RawImage.Canvas is { } canvas ? RawImage.Rect.Rect.Size * canvas.PixelsPerUnit : default;
        int width = (int)MathF.Round(size.X), height = (int)MathF.Round(size.Y);
        if (width <= 0 || height <= 0) Show(null);
        else if (RawImage.Texture is not { } shown || shown.Width != width || shown.Height != height) Show(new(subscene!.Object.Name, width, height));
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
