namespace Vell.Framework.Presentation;

/// <summary>For a rectangle that shows a part of a larger one.</summary>
public sealed class CoordinateServiceScrollRect(
    [Inject("viewport")] UIRect viewport, [Inject("content")] UIRect content,
    [InjectOptional("minMagnification")] float minMagnification = .001f, [InjectOptional("maxMagnification")] float maxMagnification = 1,
    [InjectOptional] Camera? camera = null) : IScrollAgentCoordinateService
{
    public float MaxMagnification { get; set; } = maxMagnification;

    /// <summary>The content always fills the view.</summary>
    public float MinMagnification
    {
        get
        {
            var share = viewport.Rect.Size / content.Rect.Size;
            return Math.Min(MaxMagnification, Math.Max(minMagnification, Math.Max(share.X, share.Y)));
        }
    }

    public Rect FrameBounds => content.Rect;
    public Vector2 BaseFrameSize => viewport.Rect.Size;

    /// <summary>Without a camera of its own it is the one that shows the viewport; without any, pixels are taken for places.</summary>
    public Vector2 ScreenToFrameOffset(Vector2 screenPos)
    {
        var shownBy = camera.IfAlive() ?? viewport.Object.GetInParents<Canvas>(includeInactive: true)?.RenderCamera;
        if (shownBy != null) return (viewport.LocalPoint(screenPos, shownBy) ?? viewport.Rect.Center) - viewport.Rect.Center;
        var local = viewport.ToLocal(new(screenPos, 0));
        return new Vector2(local.X, local.Y) - viewport.Rect.Center;
    }
}
