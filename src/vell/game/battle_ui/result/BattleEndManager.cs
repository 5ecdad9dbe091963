using Kestra.Vantrel.Util.Promise;
using Vell.Game.Battle;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <summary>What lies between the end of a fight and the next scene.</summary>
public sealed class BattleEndManager : VantrelInitializableBehaviour
{
    [Inject] readonly BattleOutcomePanel.Factory panelFactory = null!;
    [Inject] readonly VellCharacterBattleManager fighters = null!;
    [Inject] readonly BattleHUD battleHud = null!;

    /// <summary>Settles when the player has seen everything.</summary>
    public IPromise StartBattleEnd(CombatResults combatResults)
    {
        var encounter = combatResults.encounterInstance;
        if (!encounter.CompletionPromise.IsPending())
            return new Deferred().Reject(new InvalidOperationException(
                "Battle End Manager cannot process end battle: Encounter has already been resolved"));
        encounter.Resolve(new(combatResults.outcome, encounter));
        if (combatResults.outcome == EncounterOutcome.withdrew) return new Deferred().Resolve();
        // Nothing is left to be paused, and the result would cover that panel.
        battleHud.RequestBattleHUDPieceLens(new() { hidePause = true });
        bool won = Array.Exists(combatResults.teamResults, static result => result is { teamType: Legacy.Arena.TeamType.Player, didWin: true });
        return panelFactory.Create().Show(won, encounter.LeftTeam.Aliens, encounter.LeftTeam.Aliens[fighters.LeftIndex]);
    }
}
