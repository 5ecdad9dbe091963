namespace Vell.Framework.Presentation;

/// <summary>For a plain rectangle of the world that fills the screen at magnification 1.</summary>
public sealed class CoordinateServiceXY(Rect worldBounds, Vector2 baseFrameSize, bool correctForScreenAspectRatio) : IScrollAgentCoordinateService
{
    public Rect FrameBounds { get; set; } = worldBounds;
    public float MinMagnification { get; set; } = 1;
    public float MaxMagnification { get; set; } = 1;

    /// <summary>With the correction its width follows from its height and the screen.</summary>
    public Vector2 BaseFrameSize =>
        correctForScreenAspectRatio ? new(baseFrameSize.Y * ScreenSize.X / ScreenSize.Y, baseFrameSize.Y) : baseFrameSize;

    public Vector2 ScreenToFrameOffset(Vector2 screenPos) => (screenPos / ScreenSize - new Vector2(.5f)) * BaseFrameSize;

    static Vector2 ScreenSize => new(World.Current.Screen.Width, World.Current.Screen.Height);
}
