namespace Vell.Engine;

public enum CanvasMode
{
    /// <summary>Fills a camera's view, <see cref="Canvas.PlaneDistance"/> ahead of it.</summary>
    Camera,

    /// <summary>Stands in the world like any other thing.</summary>
    World,
}

/// <summary>
/// Draws the graphics below it, parents under children, earlier siblings under later ones. A root canvas of a camera is
/// <see cref="ScreenInfo.CanvasWidth"/> units wide unless somebody scales it, so that one unit is one pixel of the art kit.
/// </summary>
public sealed class Canvas : Renderer
{
    [Authored] public CanvasMode Mode;
    [Authored] public Camera? Camera;
    [Authored] public float PlaneDistance = 100;

    /// <summary>Pixels of the screen for a unit of a root canvas; 0: as many as give it its usual width.</summary>
    [Authored] public float ScaleFactor;

    /// <summary>Set by what scales canvases; nothing is measured by it.</summary>
    [Authored] public float ReferencePixelsPerUnit = 100;

    /// <summary>A canvas inside of another is drawn in its place unless it asks for an order of its own.</summary>
    [Authored] public bool OverridesSorting;

    /// <summary>Nothing that is drawn before it feels a finger, wherever that one is.</summary>
    public bool StopsTouches;

    /// <summary>Sorts it this much nearer to the camera than it stands; it looks the same.</summary>
    public float DepthOffset;

    readonly GraphicContext context = new();

    public UIRect Rect => Object.GetOrCreateRect();

    /// <summary>The outermost canvas above, or this one.</summary>
    public Canvas Root => Parent?.Root ?? this;
    public Canvas? Parent => Transform.Parent?.Object.GetInParents<Canvas>(includeInactive: true);

    /// <summary>The camera that shows it; null: none is there.</summary>
    public Camera? RenderCamera => Root is var root && root.Camera.IsAlive() ? root.Camera : World.Renderers.MainCamera;

    /// <summary>Screen pixels for a unit of the canvas.</summary>
    public float PixelsPerUnit
    {
        get
        {
            var camera = RenderCamera;
            if (camera == null) return World.Screen.PixelsPerUnit;
            var size = Root.Transform.LossyScale.Y;
            var distance = Vector3.Dot(Root.Transform.Position - camera.Transform.Position, camera.Transform.Forward);
            return size * camera.PixelSize.Y / camera.SizeAt(distance).Y;
        }
    }

    protected internal override Vector3 SortingPoint =>
        DepthOffset != 0 && RenderCamera is { } camera ? Place - camera.Transform.Forward * DepthOffset : Place;

    /// <summary>A canvas that lies in its root's plane is as far as that one, however the floats were rounded.</summary>
    Vector3 Place
    {
        get
        {
            if (Parent is not { Root: var root }) return Transform.Position;
            float depth = Vector3.Dot(Transform.Position - root.Transform.Position, root.Transform.Forward);
            return MathF.Abs(depth) < .01f ? root.Transform.Position : Transform.Position;
        }
    }

    protected override void Activated()
    {
        Object.Canvas = this;
        Object.GetOrCreateRect();
        base.Activated();
        World.Canvases.Add(this);
        PlaceBeforeCamera();
    }

    protected override void Deactivated()
    {
        Object.Canvas = null;
        base.Deactivated();
        World.Canvases.Remove(this);
    }

    internal bool IsSeenBy(Camera camera) => (OverridesSorting || Parent == null) && RenderCamera == camera;

    /// <summary>Makes a root canvas fill its camera's view.</summary>
    internal void PlaceBeforeCamera()
    {
        if (Mode != CanvasMode.Camera || RenderCamera is not { } camera || Parent != null) return;
        var rect = Rect;
        var view = camera.SizeAt(PlaneDistance);
        float width = ScaleFactor > 0 ? camera.PixelSize.X / ScaleFactor : ScreenInfo.CanvasWidth;
        float scale = view.X / width;
        var above = Transform.Parent?.LossyScale ?? Vector3.One;
        rect.Pivot = rect.AnchorMin = rect.AnchorMax = new(.5f);
        rect.SizeDelta = new(width, view.Y / scale);
        rect.LocalScale = new Vector3(scale) / above;
        rect.Rotation = camera.Transform.Rotation;
        rect.Position = camera.Transform.Position + camera.Transform.Forward * PlaneDistance;
    }

    protected internal override void Draw(DrawList list, Camera camera)
    {
        context.Begin(list, camera, Transform.Position);
        int first = list.BatchCount;
        context.DrawTree(Object, TintAbove(), isRoot: true);
        list.JoinBatches(first);
    }

    Color TintAbove()
    {
        var tint = Color;
        for (var at = Transform.Parent; at != null; at = at.Parent)
            if (at.Object.Group is { } group)
            {
                tint *= group.FullTint;
                if (group.IgnoresParents) break;
            }
        return tint;
    }
}
