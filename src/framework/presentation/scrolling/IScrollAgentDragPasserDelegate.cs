namespace Vell.Framework.Presentation;

/// <summary>Can take over a touch from a scroll agent after a long press.</summary>
public interface IScrollAgentDragPasserDelegate
{
    void OnAgentInitializePotentialDrag(PointerEvent e);

    /// <summary>Returns false if the touch should go to the agent at once.</summary>
    bool TryBeginHold(PointerEvent e);

    /// <summary>Returns true to take over the following drag from the agent.</summary>
    bool TryLongHold(PointerEvent e);
    void EndHoldWithPointerUp(PointerEvent e);
    void CancelHoldDueToAgentDrag(PointerEvent e);

    /// <summary>Returns false to leave the drag to the agent after all.</summary>
    bool TryBeginDrag(PointerEvent e);
    void Drag(PointerEvent e);
    void EndDragWithPointerUp(PointerEvent e);
}
