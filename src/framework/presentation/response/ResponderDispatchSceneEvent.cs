namespace Vell.Framework.Presentation;

/// <summary>Makes the calls that are authored on it.</summary>
public class ResponderDispatchSceneEvent : Component, IActionResponder
{
    [Authored] public AuthoredEvent ToDispatch = new();

    public void DispatchEvent(IVantrelWrapper? provider) => ToDispatch.Invoke();
}
