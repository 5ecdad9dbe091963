/*
 * Holds the data of a battle together with the promise that announces its end. A factory fills in
 * the properties, PendingEncounterManager listens to the promise, and Resolve or Reject settles it
 * once. An instance can't be fought again, because the manager refuses one that is already
 * settled.
 */
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

public sealed class MutableEncounterInstance : IEncounterInstance
{
    readonly Deferred<EncounterResult> completionPromise = new();

    public IPromise<EncounterResult> CompletionPromise => completionPromise;
    public required IEncounterSource EncounterSource { get; set; }
    public required EncounterTeam LeftTeam { get; set; }
    public required EncounterTeam RightTeam { get; set; }
    public IEncounterEnvironment? EncounterEnvironment { get; set; }
    public RewardInformation RewardInformation { get; set; }
    public IFixedRewards? FixedRewards { get; set; }
    public ILotteryRewards? LotteryRewards { get; set; }
    public IEncounterScripting? EncounterScripting { get; set; }
    public EncounterDialogInformation DialogInformation { get; set; }
    public bool HasBeatenBefore { get; set; }
    public float DifficultyNumber { get; set; }
    /// <summary>
    /// Empty instead of null, so that readers can look up a currency without a null check.
    /// </summary>
    public IReadOnlyDictionary<CurrencyType, float> CurrencyMultiplier { get; set; } = new Dictionary<CurrencyType, float>();
    public float XPMultiplier { get; set; } = 1;

    public void Resolve(EncounterResult result)
    {
        // The first call wins: a Reject after a Resolve, or a second Resolve, is ignored.
        if (completionPromise.IsPending()) completionPromise.Resolve(result);
    }

    public void Reject()
    {
        if (completionPromise.IsPending()) completionPromise.Reject(new());
    }
}
