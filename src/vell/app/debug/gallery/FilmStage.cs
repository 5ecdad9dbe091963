namespace Vell.App.Debug;

/// <summary>A place in the world, away from everything, that a camera of its own films into a picture on the page.</summary>
sealed class FilmStage : Component
{
    static readonly Vector3 place = new(0, 4000, 0);

    /// <summary>Around the middle of the picture, one unit for a hundred of the screen.</summary>
    public SceneObject Root { get; private set; } = null!;
    public Camera Camera { get; private set; } = null!;

    /// <summary>Its services live as long as the page.</summary>
    public Container Services { get; private set; } = null!;

    /// <param name="picture">Is in the gallery already.</param>
    public static FilmStage Open(RawImage picture, Action<Container>? install = null)
    {
        var scene = picture.Object.Scene!;
        var stage = picture.Object.Add<FilmStage>();
        var size = picture.Rect.SizeDelta;
        stage.Root = scene.Create("Film");
        stage.Root.Transform.LocalPosition = place;
        stage.Camera = stage.Root.CreateChild("Camera").Add<Camera>(camera =>
        {
            (camera.IsOrthographic, camera.OrthographicSize) = (true, size.Y / 200);
            (camera.LayerMask, camera.Depth, camera.Background) = (Layers.Mask(Layers.Map), -1, Color.FromHex("#241457"));
            picture.Texture = camera.Target = new("Film", (int)size.X, (int)size.Y);
        });
        stage.Camera.Transform.LocalPosition = new(0, 0, -50);
        stage.Services = scene.Container.CreateSubContainer(install, stage.Root.Transform);
        return stage;
    }

    /// <summary>A picture on the stage.</summary>
    public SpriteRenderer Add(string sprite, float x, float y, float size, SceneObject? parent = null)
    {
        var made = (parent ?? Root).CreateChild(sprite);
        (made.Layer, made.Transform.LocalPosition) = (Layers.Map, new(x, y, 0));
        return made.Add<SpriteRenderer>(renderer =>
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
