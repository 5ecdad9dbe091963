namespace Vell.Arena;

/// <summary>Sets the time on the player's clock.</summary>
public sealed class OnActionSetMatchTimerTime : Component, IActionResponder
{
    [Inject] readonly CombatSystem combatSystem = null!;

    [Authored] public float timeToJumpTo;

    public void DispatchEvent(IVantrelWrapper? extras) => combatSystem.LeftTeamFacade.MatchTimer.JumpToTime(timeToJumpTo);
}
