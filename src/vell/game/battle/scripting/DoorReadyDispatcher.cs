namespace Vell.Game.Battle;

/// <summary>Dispatches once: when one of the player's doors is full for the first time.</summary>
public sealed class DoorReadyDispatcher : BaseDispatcher
{
    [Inject] readonly VellAbilityManager abilityManager = null!;

    /// <summary>1 is the door for changing aliens, 2 to 4 are the abilities.</summary>
    [Authored] public int door = 1;

    protected override void Frame()
    {
        if (Meter is not { PercentageValue.Current: >= 1 }) return;
        Enabled = false;
        Dispatch();
    }

    Meter? Meter => door == 1 ? abilityManager.SwapMeter : abilityManager.AbilityMeters.ElementAtOrDefault(door - 2);
}
