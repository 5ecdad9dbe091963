namespace Vell.Framework.Presentation;

/// <summary>The coordinates of a viewport (the frame) that shows a part of a larger rectangle.</summary>
public sealed class CoordinateServiceScrollRect(
    [Inject("viewport")] UIRect viewport, [Inject("content")] UIRect content,
    [InjectOptional("minMagnification")] float minMagnification = .001f, [InjectOptional("maxMagnification")] float maxMagnification = 1,
    [InjectOptional] Camera? camera = null) : IScrollAgentCoordinateService
{
    public float MaxMagnification { get; set; } = maxMagnification;

    /// <summary>High enough for the content to fill the viewport, but never above <see cref="MaxMagnification"/>.</summary>
    public float MinMagnification
    {
        get
        {
            var minimumByAxis = viewport.Rect.Size / content.Rect.Size;
            return Math.Min(MaxMagnification, Math.Max(minMagnification, Math.Max(minimumByAxis.X, minimumByAxis.Y)));
        }
    }

    public Rect FrameBounds => content.Rect;
    public Vector2 BaseFrameSize => viewport.Rect.Size;

    /// <summary>Uses the given camera, or else the one that shows the viewport. If there is neither, screen pixels are used as world positions.</summary>
    public Vector2 ScreenToFrameOffset(Vector2 screenPos)
    {
        var renderCamera = camera.IfAlive() ?? viewport.Object.GetInParents<Canvas>(includeInactive: true)?.RenderCamera;
        if (renderCamera != null) return (viewport.LocalPoint(screenPos, renderCamera) ?? viewport.Rect.Center) - viewport.Rect.Center;
        var local = viewport.ToLocal(new(screenPos, 0));
        return new Vector2(local.X, local.Y) - viewport.Rect.Center;
    }
}
