/*
 * Turns a scroll agent's state into the content's local position and scale, recomputing both on
 * enabling, whenever the frame position or magnification changes, and, while subscribed, when the
 * rectangle changes.
 */
using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Moves and scales the content of a scroll view to match its scroll agent.</summary>
public sealed class ScrollAgentUIController : VantrelInitializableBehaviour
{
    [Inject] readonly ScrollAgent scrollAgent = null!;
    [Inject("viewport")] readonly UIRect viewport = null!;
    [Inject("content")] readonly UIRect content = null!;

    bool isListening;

    protected override void InitializedThenEnabled()
    {
        base.InitializedThenEnabled();
        CleanPosition();
        scrollAgent.FramePosition.OnValueChanged += CleanPosition;
        scrollAgent.Magnification.OnValueChanged += CleanPosition;
        isListening = true;
    }

    protected override void Deactivated()
    {
        if (!isListening) return;
        scrollAgent.FramePosition.OnValueChanged -= CleanPosition;
        scrollAgent.Magnification.OnValueChanged -= CleanPosition;
        isListening = false;
    }

    protected override void RectChanged()
    {
        if (isListening) CleanPosition();
    }

    /// <summary>Moves and scales the content.</summary>
    void CleanPosition()
    {
        float magnification = scrollAgent.Magnification.Current;
        // The frame position is scaled too, because the content's scale also moves its points.
        // With position 100, magnification 2 and centre 0, the content moves to -200, and its
        // point 100 appears at -200 + 100 * 2 = 0, the centre.
        content.LocalPosition = new(viewport.Rect.Center - scrollAgent.FramePosition.Current * magnification, 0);
        content.LocalScale = new(magnification);
    }
}
