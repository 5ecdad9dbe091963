namespace Vell.Framework.Presentation;

/// <summary>Invokes its authored event, without passing on the payload.</summary>
public class ResponderDispatchSceneEvent : Component, IActionResponder
{
    [Authored] public AuthoredEvent ToDispatch = new();

    public void DispatchEvent(IVantrelWrapper? extras) => ToDispatch.Invoke();
}
