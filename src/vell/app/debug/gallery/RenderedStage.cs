namespace Vell.App.Debug;

/// <summary>A stage far away from everything else in the world. Its own camera renders it into a picture on the page.</summary>
sealed class RenderedStage : Component
{
    public const float ScreenUnitsPerUnit = 100;

    static readonly Vector3 location = new(0, 4000, 0);

    /// <summary>The parent of everything on the stage, at the centre of the picture.</summary>
    public SceneObject Root { get; private set; } = null!;
    public Camera Camera { get; private set; } = null!;

    /// <summary>Services that live as long as the page.</summary>
    public Container Services { get; private set; } = null!;

    /// <param name="picture">Shows the stage. It has to be in the gallery's scene already.</param>
    /// <param name="install">Binds the services of the stage, in addition to those of the scene.</param>
    public static RenderedStage Open(RawImage picture, Action<Container>? install = null)
    {
        var scene = picture.Object.Scene!;
        var stage = picture.Object.Add<RenderedStage>();
        var size = picture.Rect.SizeDelta;
        stage.Root = scene.Create("Stage");
        stage.Root.Transform.LocalPosition = location;
        stage.Camera = stage.Root.CreateChild("Camera").Add<Camera>(camera =>
        {
            (camera.IsOrthographic, camera.OrthographicSize) = (true, size.Y / ScreenUnitsPerUnit / 2);
            (camera.LayerMask, camera.Depth, camera.Background) = (Layers.Mask(Layers.Map), -1, Color.FromHex("#241457"));
            picture.Texture = camera.Target = new("Film", (int)size.X, (int)size.Y);
        });
        stage.Camera.Transform.LocalPosition = new(0, 0, -50);
        stage.Services = scene.Container.CreateSubContainer(install, stage.Root.Transform);
        return stage;
    }

    /// <summary>Adds a sprite to the stage. Its size is its width in units.</summary>
    public SpriteRenderer AddSprite(string sprite, float x, float y, float size, SceneObject? parent = null)
    {
        var child = (parent ?? Root).CreateChild(sprite);
        (child.Layer, child.Transform.LocalPosition) = (Layers.Map, new(x, y, 0));
        return child.Add<SpriteRenderer>(renderer =>
        {
            renderer.Sprite = World.Resources.Load<Sprite>(sprite);
            renderer.PixelsPerUnit = renderer.Sprite.Size.X / size;
        });
    }

    protected override void Destroyed()
    {
        Root.Destroy();
        Services.Dispose();
    }
}
