namespace Vell.Framework.Presentation;

/// <summary>Invokes its authored event.</summary>
public class ResponderDispatchSceneEvent : Component, IActionResponder
{
    [Authored] public AuthoredEvent ToDispatch = new();

    public void DispatchEvent(IVantrelWrapper? provider) => ToDispatch.Invoke();
}
