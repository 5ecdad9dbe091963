namespace Vell.Framework.Presentation;

/// <summary>The coordinates of a rectangle in the world, for a view (the frame) that fills the screen. Not used by the game.</summary>
public sealed class CoordinateServiceXY(Rect worldBounds, Vector2 baseFrameSize, bool correctForScreenAspectRatio) : IScrollAgentCoordinateService
{
    public Rect FrameBounds { get; set; } = worldBounds;
    public float MinMagnification { get; set; } = 1;
    public float MaxMagnification { get; set; } = 1;

    /// <summary>If the aspect ratio is corrected, the width is calculated from the height and the screen's aspect ratio.</summary>
    public Vector2 BaseFrameSize =>
        correctForScreenAspectRatio ? new(baseFrameSize.Y * ScreenSize.X / ScreenSize.Y, baseFrameSize.Y) : baseFrameSize;

    public Vector2 ScreenToFrameOffset(Vector2 screenPos) => (screenPos / ScreenSize - new Vector2(.5f)) * BaseFrameSize;

    static Vector2 ScreenSize => new(World.Current.Screen.Width, World.Current.Screen.Height);
}
