namespace Vell.Framework.Presentation;

/// <summary>Hears every event that a scroll agent acts on.</summary>
public interface IScrollAgentInputHandler
{
    void OnAgentInitializePotentialDrag(PointerEvent e);
    void OnAgentPointerDown(PointerEvent e);
    void OnAgentPointerUp(PointerEvent e);
    void OnAgentBeginDrag(PointerEvent e);
    void OnAgentDrag(PointerEvent e);
    void OnAgentEndDrag(PointerEvent e);
}
