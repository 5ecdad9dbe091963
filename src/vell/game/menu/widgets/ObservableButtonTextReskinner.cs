/*
 * Keeps a label's style in step with the button's selection state, by listening to it only while
 * this component is active.
 */
namespace Vell.Game.Menu;

/// <summary>Gives a label another style for each state of a button. States without a style use the base.</summary>
public sealed class ObservableButtonTextReskinner : Component
{
    [Authored] public ObservableButton? Button;
    [Authored] public Label? Text;
    [Authored] public TextStyle? BaseMaterial;
    [Authored] public TextStyle? HighlightedMaterial;
    [Authored] public TextStyle? PressedMaterial;
    [Authored] public TextStyle? DisabledMaterial;

    protected override void Activated()
    {
        // Catches up with changes that happened while nothing was listening.
        Apply();
        if (Button.IsAlive()) Button.SelectionState.OnValueChanged += Apply;
    }

    protected override void Deactivated()
    {
        if (Button != null) Button.SelectionState.OnValueChanged -= Apply;
    }

    void Apply()
    {
        if (!Text.IsAlive() || !Button.IsAlive()) return;
        // The fallback covers both the normal state and a state whose style is null. If the base
        // is missing too, the label keeps its last look.
        var style = Button.SelectionState.Current switch
        {
            ObservableButtonSelectionState.Highlighted => HighlightedMaterial,
            ObservableButtonSelectionState.Pressed => PressedMaterial,
            ObservableButtonSelectionState.Disabled => DisabledMaterial,
            _ => null,
        } ?? BaseMaterial;
        if (style != null) Text.Look = style;
    }
}
