/*
 * Checks the bout at each change of the encounter info, and dispatches if both the phase and the
 * round number fit.
 */
namespace Vell.Arena;

/// <summary>Dispatches when a round of a bout reaches a phase.</summary>
public sealed class RoundDispatcher : BaseDispatcher
{
    [Inject] readonly CombatSystem combatSystem = null!;

    [Authored] public TorkCombatRoundPhase phaseToTrigger;
    [Authored] public int roundNumber = 1;

    /// <summary>Whether to dispatch in all later rounds, too.</summary>
    [Authored] public bool repeatEverRoundAfter;

    protected override void Initialized() => combatSystem.CombatTurnManager.EncounterInfo.OnValueChanged += Check;

    protected override void Destroyed()
    {
        if (HasStarted) combatSystem.CombatTurnManager.EncounterInfo.OnValueChanged -= Check;
    }

    void Check()
    {
        var (_, phase, round) = combatSystem.CombatTurnManager.EncounterInfo.Current.BoutInfo;
        if (phase != TorkCombatBoutPhase.Round || round.Phase != phaseToTrigger) return;
        // With roundNumber 2, round 1 never dispatches, round 2 does with or without the flag, and
        // round 3 only with it.
        if (round.RoundNumber == roundNumber || repeatEverRoundAfter && round.RoundNumber > roundNumber) Dispatch();
    }
}
