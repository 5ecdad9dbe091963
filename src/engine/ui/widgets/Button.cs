namespace Vell.Engine;

/// <summary>Calls its listeners within the tap, in the order in which they were added.</summary>
public class Button : Selectable, ISubmitHandler
{
    /// <summary>The calls that a template wires; they come first.</summary>
    [Authored] public AuthoredEvent Calls = new();

    public event Action? OnClick;

    /// <summary>As if it was tapped, whether it can be used or not.</summary>
    public void Click()
    {
        Calls.Invoke();
        OnClick?.Invoke();
    }

    public void Submitted(UIEvent data)
    {
        if (IsInteractable) Click();
    }

    protected override void Tapped(PointerEvent pointer) => Click();
}
