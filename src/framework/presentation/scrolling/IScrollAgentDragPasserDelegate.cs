namespace Vell.Framework.Presentation;

/// <summary>May take a finger that was held for long away from a scroll agent.</summary>
public interface IScrollAgentDragPasserDelegate
{
    void OnAgentInitializePotentialDrag(PointerEvent e);

    /// <summary>False: not interested in this finger, the agent has it at once.</summary>
    bool TryBeginHold(PointerEvent e);

    /// <summary>True: the drag that follows is not the agent's.</summary>
    bool TryLongHold(PointerEvent e);
    void EndHoldWithPointerUp(PointerEvent e);
    void CancelHoldDueToAgentDrag(PointerEvent e);

    /// <summary>False: the agent gets the drag after all.</summary>
    bool TryBeginDrag(PointerEvent e);
    void Drag(PointerEvent e);
    void EndDragWithPointerUp(PointerEvent e);
}
