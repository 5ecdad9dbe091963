using Vell.Game.BattleUi;

namespace Vell.Game.Battle;

/// <summary>
/// Dispatches once, when one of the player's doors (the buttons for swaps and abilities) is fully charged, at the next good moment for a hint.
/// </summary>
public sealed class DoorReadyDispatcher : BaseDispatcher
{
    [Inject] readonly VellAbilityManager abilityManager = null!;
    [Inject] readonly AlienSelectionPanel.Pool selectionPool = null!;
    [InjectOptional] readonly DialogueTiming? timing;

    /// <summary>1 is the door for swapping aliens, 2 to 4 are the abilities.</summary>
    [Authored] public int door = 1;

    float fullSeconds;

    protected override void Frame()
    {
        fullSeconds = Meter is { PercentageValue.Current: >= 1 } ? fullSeconds + World.Time.Delta : 0;
        // A player who is choosing an alien has already found the door.
        if (fullSeconds == 0 || selectionPool.OpenPanel != null || timing?.TryBegin(fullSeconds) == false) return;
        Enabled = false;
        Dispatch();
    }

    Meter? Meter => door == 1 ? abilityManager.SwapMeter : abilityManager.AbilityMeters.ElementAtOrDefault(door - 2);
}
