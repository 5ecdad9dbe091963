namespace Vell.Framework.Presentation;

/// <summary>Tells a scroll agent how large things are, in the units of the frame that it moves over the content.</summary>
public interface IScrollAgentCoordinateService
{
    Rect FrameBounds { get; }
    float MaxMagnification { get; }
    float MinMagnification { get; }

    /// <summary>What is seen at magnification 1.</summary>
    Vector2 BaseFrameSize { get; }

    /// <summary>How far a pixel of the screen is from the middle of the view, at magnification 1.</summary>
    Vector2 ScreenToFrameOffset(Vector2 screenPos);
}
