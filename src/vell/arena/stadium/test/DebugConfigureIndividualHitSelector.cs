/*
 * Copies what testers set on the controls into public fields. TorkStadiumTest reads the direction,
 * victory and transition when it requests a view, so a change shows from the next view on.
 */
using System.Globalization;

namespace Vell.Arena;

/// <summary>Lets a tester choose how shots are shown.</summary>
public sealed class DebugConfigureIndividualHitSelector : Component
{
    /// <summary>Whether shots are shown from the right.</summary>
    [Authored] public bool Direction;
    [Authored] public bool PlayerWasVictorious;
    [Authored] public ShotTransitionType TransitionType;
    [Authored] public DropDown TransitionDropdown = null!;
    [Authored] public Toggle RightTorkToggle = null!, VictoryToggle = null!;

    /// <summary>Only displayed: no view depends on it.</summary>
    [Authored] public int Combo = 1, MaxCombo = 100;
    [Authored] public Slider ComboSlider = null!;
    [Authored] public Label ComboText = null!;

    protected override void Start()
    {
        TransitionDropdown.Offer(TransitionType, type => TransitionType = type);
        RightTorkToggle.OnChanged += on => Direction = on;
        VictoryToggle.OnChanged += on => PlayerWasVictorious = on;
        (ComboSlider.Min, ComboSlider.Max, ComboSlider.Value) = (1, MaxCombo, Combo);
        ComboSlider.OnChanged += SetCombo;
        // Fills the label at the start, since the slider got its value before SetCombo was
        // attached.
        SetCombo(ComboSlider.Value);
    }

    void SetCombo(float value)
    {
        // Rounds halves to the even number: 2.5 becomes 2, and 3.5 becomes 4.
        Combo = (int)MathF.Round(value);
        ComboText.Text = Combo.ToString(CultureInfo.InvariantCulture);
    }
}
