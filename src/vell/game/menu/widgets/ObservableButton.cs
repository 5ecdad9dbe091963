using Kestra.Vantrel.Util;

namespace Vell.Game.Menu;

public enum ObservableButtonSelectionState
{
    Normal = 0,
    Highlighted = 1,
    Pressed = 2,
    Disabled = 3,
}

/// <summary>A button whose state others can watch.</summary>
public sealed class ObservableButton : Button
{
    readonly DiscernibleStruct<ObservableButtonSelectionState> _discernibleSelectionState = new(ObservableButtonSelectionState.Normal);
    DiscernibleStruct<bool>? currentInteractionState;

    /// <summary>Whether the button could be used when its state last changed.</summary>
    public DiscernibleStruct<bool> CurrentInteractionState => currentInteractionState ??= new(IsUsable);
    public IDiscernibleValue<ObservableButtonSelectionState> SelectionState => _discernibleSelectionState;

    protected override void ShowState(SelectableState state)
    {
        base.ShowState(state);
        CurrentInteractionState.UpdateValue(IsUsable);
        _discernibleSelectionState.UpdateValue(state switch
        {
            SelectableState.Highlighted => ObservableButtonSelectionState.Highlighted,
            SelectableState.Pressed => ObservableButtonSelectionState.Pressed,
            SelectableState.Disabled => ObservableButtonSelectionState.Disabled,
            // A button that was selected by keyboard looks and behaves like any other.
            _ => ObservableButtonSelectionState.Normal,
        });
    }
}
