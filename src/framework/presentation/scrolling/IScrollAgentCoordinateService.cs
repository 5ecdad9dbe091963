namespace Vell.Framework.Presentation;

/// <summary>Provides the sizes that a scroll agent needs, in the units of the content. The frame is the visible part of this content.</summary>
public interface IScrollAgentCoordinateService
{
    /// <summary>The area of the whole content, in which the frame can move.</summary>
    Rect FrameBounds { get; }
    float MaxMagnification { get; }
    float MinMagnification { get; }

    /// <summary>The size of the visible area at magnification 1.</summary>
    Vector2 BaseFrameSize { get; }

    /// <summary>Returns the offset of a screen position from the centre of the view, at magnification 1.</summary>
    Vector2 ScreenToFrameOffset(Vector2 screenPos);
}
