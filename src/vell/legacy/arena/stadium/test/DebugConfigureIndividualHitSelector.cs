/*
 * Keeps a tester's choices in public fields for others to read. They start with their authored
 * values, and follow the dropdown and the two toggles once Start has connected them.
 */
namespace Vell.Legacy.Arena;

/// <summary>Lets a tester choose how shots are told.</summary>
public sealed class DebugConfigureIndividualHitSelector : Component
{
    /// <summary>From the right.</summary>
    [Authored] public bool Direction;
    [Authored] public bool PlayerWasVictorious;
    [Authored] public ShotTransitionType TransitionType;
    [Authored] public DropDown TransitionDropdown = null!;
    [Authored] public Toggle RightTorkToggle = null!, VictoryToggle = null!;

    protected override void Start()
    {
        // The dropdown receives the authored value along with the callback that stores a new
        // choice.
        TransitionDropdown.Offer(TransitionType, chosen => TransitionType = chosen);
        RightTorkToggle.OnChanged += on => Direction = on;
        VictoryToggle.OnChanged += on => PlayerWasVictorious = on;
    }
}
