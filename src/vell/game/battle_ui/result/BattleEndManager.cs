using Kestra.Vantrel.Util.Promise;
using Vell.Game.Battle;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <param name="response">Null when the server could not be told.</param>
public delegate void BattleEndRewardDelegate(EncounterOutcome outcome, GameProfileModificationResponse? response);

/// <summary>What lies between the end of a fight and the next scene: the player's profile hears of it, and the player sees what came of it.</summary>
public sealed class BattleEndManager : VantrelInitializableBehaviour
{
    [Inject] readonly CombatShowRewardSequence.Factory combatShowRewardSequenceFactory = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly ProfileModificationRequester requester = null!;

    /// <summary>The server has answered, or can't be reached.</summary>
    public event BattleEndRewardDelegate? OnBattleEndReward;

    /// <summary>Settles when the player has seen everything.</summary>
    public IPromise StartBattleEnd(CombatResults combatResults)
    {
        if (!combatResults.encounterInstance.CompletionPromise.IsPending())
            return new Deferred().Reject(new InvalidOperationException(
                "Battle End Manager cannot process end battle: Encounter has already been resolved"));
        var (won, result, told) = Report(combatResults);
        if (combatResults.outcome == EncounterOutcome.withdrew) return told;
        return combatShowRewardSequenceFactory.Create().ShowSequence(won, result, told);
    }

    /// <summary>For a game that ends before the player could see what came of the fight. The server hears of it at the next start.</summary>
    public void SaveBattleEnd(CombatResults combatResults)
    {
        if (combatResults.encounterInstance.CompletionPromise.IsPending()) Report(combatResults);
        // It may also have been reported in this very frame.
        requester.SaveUnsent();
    }

    (bool Won, EncounterResult Result, IPromise<GameProfileModificationResponse> Told) Report(CombatResults combatResults)
    {
        var encounter = combatResults.encounterInstance;
        var fought = new EncounterRewardInfo { Aliens = [.. combatResults.teamResults.SelectMany(static result => result.team.Describe(result.didWin))] };
        var result = new EncounterResult(combatResults.outcome, encounter);

        bool won = Array.Exists(combatResults.teamResults, static result => result is { teamType: Battle.TeamType.Player, didWin: true });
        var told = combatResults.outcome == EncounterOutcome.withdrew ? profileInterface.ApplyBattleWithdrew(encounter, fought, [])
            : won ? profileInterface.ApplyBattleWin(encounter, fought, []) : profileInterface.ApplyBattleLoss(encounter, fought, []);
        told.Always(() => World.Notify(
            OnBattleEndReward, (combatResults.outcome, response: told.IsResolved() ? told.Result : null), static (listener, end) => listener(end.outcome, end.response)));
        ResolveEncounter(encounter, result);
        return (won, result, told);
    }

    /// <summary>The win is on its way to the server by then: what a listener does wrong takes nothing from the player.</summary>
    void ResolveEncounter(IEncounterInstance encounter, EncounterResult result)
    {
        try
        {
            encounter.Resolve(result);
        }
        catch (Exception exception)
        {
            World.Log.Exception(exception, this);
        }
    }
}
