namespace Vell.Framework.Presentation;

/// <summary>Receives every input event that a scroll agent handles.</summary>
public interface IScrollAgentInputHandler
{
    void OnAgentInitializePotentialDrag(PointerEvent e);
    void OnAgentPointerDown(PointerEvent e);
    void OnAgentPointerUp(PointerEvent e);
    void OnAgentBeginDrag(PointerEvent e);
    void OnAgentDrag(PointerEvent e);
    void OnAgentEndDrag(PointerEvent e);
}
