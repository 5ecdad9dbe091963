using Kestra.Vantrel.Util.Promise;
using Vell.Game.Battle;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <param name="response">Null if the server couldn't be reached.</param>
public delegate void BattleEndRewardDelegate(EncounterOutcome outcome, GameProfileModificationResponse? response);

/// <summary>Ends a battle: reports its result to the server, which updates the player's profile, and shows it to the player.</summary>
public sealed class BattleEndManager : VantrelInitializableBehaviour
{
    [Inject] readonly CombatShowRewardSequence.Factory combatShowRewardSequenceFactory = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly ProfileModificationRequester requester = null!;

    /// <summary>Raised when the server has responded or can't be reached.</summary>
    public event BattleEndRewardDelegate? OnBattleEndReward;

    /// <summary>The promise settles when the player has seen everything.</summary>
    public IPromise StartBattleEnd(CombatResults combatResults)
    {
        if (!combatResults.encounterInstance.CompletionPromise.IsPending())
            return new Deferred().Reject(new InvalidOperationException(
                "Battle End Manager cannot process end battle: Encounter has already been resolved"));
        var (hasWon, result, response) = ReportResult(combatResults);
        // A player who gave up sees no result.
        if (combatResults.outcome == EncounterOutcome.withdrew) return response;
        return combatShowRewardSequenceFactory.Create().ShowSequence(hasWon, result, response);
    }

    /// <summary>Stores the result when the game is closed before the player could see it. The server receives it at the next start.</summary>
    public void SaveBattleEnd(CombatResults combatResults)
    {
        if (combatResults.encounterInstance.CompletionPromise.IsPending()) ReportResult(combatResults);
        // The result may also have been reported in this very frame, but not sent yet.
        requester.SaveUnsent();
    }

    (bool Won, EncounterResult Result, IPromise<GameProfileModificationResponse> Response) ReportResult(CombatResults combatResults)
    {
        var encounter = combatResults.encounterInstance;
        var rewardInfo = new EncounterRewardInfo { Aliens = [.. combatResults.teamResults.SelectMany(static result => result.team.Describe(result.didWin))] };
        var result = new EncounterResult(combatResults.outcome, encounter);

        bool hasWon = Array.Exists(combatResults.teamResults, static result => result is { teamType: Battle.TeamType.Player, didWin: true });
        var response = combatResults.outcome == EncounterOutcome.withdrew ? profileInterface.ApplyBattleWithdrew(encounter, rewardInfo)
            : hasWon ? profileInterface.ApplyBattleWin(encounter, rewardInfo) : profileInterface.ApplyBattleLoss(encounter, rewardInfo);
        response.Always(() => World.Notify(
            OnBattleEndReward, (combatResults.outcome, response: response.IsResolved() ? response.Result : null), static (listener, end) => listener(end.outcome, end.response)));
        ResolveEncounter(encounter, result);
        return (hasWon, result, response);
    }

    /// <summary>
    /// Resolves the encounter. An exception in a listener is only logged: the result is already on its way to the server, so the player loses
    /// nothing.
    /// </summary>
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
