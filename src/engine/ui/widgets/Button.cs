namespace Vell.Engine;

/// <summary>A button. It calls its listeners during the tap, in the order in which they were added.</summary>
public class Button : Selectable, ISubmitHandler
{
    /// <summary>The handlers that are wired in a template. They are called first.</summary>
    [Authored] public AuthoredEvent Calls = new();

    public event Action? OnClick;

    /// <summary>Whether there are handlers that copies of this button won't have.</summary>
    internal bool HasOwnHandlers => OnClick != null;

    /// <summary>Triggers the button as if it had been tapped, even if it is disabled.</summary>
    public void Click()
    {
        Calls.Invoke();
        OnClick?.Invoke();
    }

    public void Submitted(UIEvent data)
    {
        if (IsUsable) Click();
    }

    protected override void Tapped(PointerEvent pointer) => Click();
}
