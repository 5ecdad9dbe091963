namespace Vell.Arena;

/// <summary>Dispatches when the player's time runs short, at most once in each phase of the match.</summary>
public sealed class CombatTimerDispatcher : BaseDispatcher
{
    [Inject] readonly CombatSystem combatSystem = null!;

    /// <summary>The fraction of the time that is left when it dispatches.</summary>
    [Authored] public float dispatchAt = .1f;

    bool hasDispatchedThisRound;

    protected override void Activated()
    {
        combatSystem.LeftTeamFacade.MatchTimer.TimeLeftNormalized.OnValueChanged += Check;
        combatSystem.CombatTurnManager.EncounterInfo.OnValueChanged += AllowDispatch;
    }

    protected override void Deactivated()
    {
        combatSystem.LeftTeamFacade.MatchTimer.TimeLeftNormalized.OnValueChanged -= Check;
        combatSystem.CombatTurnManager.EncounterInfo.OnValueChanged -= AllowDispatch;
    }

    void Check()
    {
        if (hasDispatchedThisRound || combatSystem.LeftTeamFacade.MatchTimer.TimeLeftNormalized.Current > dispatchAt) return;
        hasDispatchedThisRound = true;
        Dispatch();
    }

    void AllowDispatch() => hasDispatchedThisRound = false;
}
