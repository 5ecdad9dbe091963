namespace Vell.Engine;

public enum CanvasMode
{
    /// <summary>Fills the view of a camera, <see cref="Canvas.PlaneDistance"/> ahead of it.</summary>
    Camera,

    /// <summary>Stands in the world like any other object.</summary>
    World,
}

/// <summary>
/// A canvas that draws the graphics below it: parents under their children, and earlier siblings under later ones. In front of a camera, a
/// root canvas is <see cref="ScreenInfo.CanvasWidth"/> units wide unless it is scaled, so that one unit is one pixel of the
/// original drawings.
/// </summary>
public sealed class Canvas : Renderer
{
    [Authored] public CanvasMode Mode;

    /// <summary>The camera that shows a root canvas; null for the main camera. Other canvases use that of their root.</summary>
    [Authored] public Camera? Camera;
    [Authored] public float PlaneDistance = 100;

    /// <summary>The screen pixels per unit of a root canvas. With 0, it has its usual width.</summary>
    [Authored] public float ScaleFactor;

    /// <summary>Only stored for code that scales canvases. It has no effect.</summary>
    [Authored] public float ReferencePixelsPerUnit = 100;

    /// <summary>
    /// Whether a canvas inside another one has a sorting order of its own. Otherwise it is drawn in its place within the other one.
    /// </summary>
    [Authored] public bool OverridesSorting;

    /// <summary>Whether it blocks touches for everything that is drawn before it, anywhere on the screen.</summary>
    public bool StopsTouches;

    /// <summary>How much nearer to the camera the canvas counts for sorting. It looks the same.</summary>
    public float DepthOffset;

    readonly GraphicContext context = new();

    public UIRect Rect => Object.GetOrCreateRect();

    /// <summary>The outermost canvas above this one, or this one.</summary>
    public Canvas Root => Parent?.Root ?? this;
    public Canvas? Parent => Transform.Parent?.Object.GetInParents<Canvas>(includeInactive: true);

    /// <summary>The camera that actually shows the canvas; null if there is none.</summary>
    public Camera? RenderCamera => Root is var root && root.Camera.IsAlive() ? root.Camera : World.Renderers.MainCamera;

    /// <summary>The screen pixels per unit of the canvas.</summary>
    public float PixelsPerUnit
    {
        get
        {
            var camera = RenderCamera;
            if (camera == null) return World.Screen.PixelsPerUnit;
            var scale = Root.Transform.LossyScale.Y;
            var distance = Vector3.Dot(Root.Transform.Position - camera.Transform.Position, camera.Transform.Forward);
            return scale * camera.PixelSize.Y / camera.SizeAt(distance).Y;
        }
    }

    protected internal override Vector3 SortingPoint =>
        DepthOffset != 0 && RenderCamera is { } camera ? SortingPosition - camera.Transform.Forward * DepthOffset : SortingPosition;

    /// <summary>
    /// The position that is used for sorting. A canvas in the plane of its root counts as exactly as far away as the root, whatever the
    /// rounding errors.
    /// </summary>
    Vector3 SortingPosition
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

    /// <summary>Makes a root canvas fill the view of its camera.</summary>
    internal void PlaceBeforeCamera()
    {
        if (Mode != CanvasMode.Camera || RenderCamera is not { } camera || Parent != null) return;
        var rect = Rect;
        var view = camera.SizeAt(PlaneDistance);
        float width = ScaleFactor > 0 ? camera.PixelSize.X / ScaleFactor : ScreenInfo.CanvasWidth;
        float scale = view.X / width;
        var parentScale = Transform.Parent?.LossyScale ?? Vector3.One;
        rect.Pivot = rect.AnchorMin = rect.AnchorMax = new(.5f);
        rect.SizeDelta = new(width, view.Y / scale);
        rect.LocalScale = new Vector3(scale) / parentScale;
        rect.Rotation = camera.Transform.Rotation;
        rect.Position = camera.Transform.Position + camera.Transform.Forward * PlaneDistance;
    }

    protected internal override void Draw(DrawList list, Camera camera)
    {
        context.Begin(list, camera, Transform.Position);
        int first = list.BatchCount;
        context.DrawTree(Object, TintWithGroups(), isRoot: true);
        list.JoinBatches(first);
    }

    /// <summary>Returns the canvas's colour with the tint of the groups above it.</summary>
    Color TintWithGroups()
    {
        var tint = Color;
        for (var ancestor = Transform.Parent; ancestor != null; ancestor = ancestor.Parent)
            if (ancestor.Object.Group is { } group)
            {
                tint *= group.FullTint;
                if (group.IgnoresParents) break;
            }
        return tint;
    }
}
