using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>One battle to be fought: who, where, for what, and how it ended.</summary>
public interface IEncounterInstance
{
    /// <summary>Rejected when the battle is given up before its end.</summary>
    IPromise<EncounterResult> CompletionPromise { get; }
    IEncounterSource EncounterSource { get; }

    /// <summary>The player's.</summary>
    EncounterTeam LeftTeam { get; }
    EncounterTeam RightTeam { get; }
    bool HasBeatenBefore { get; }
    float DifficultyNumber { get; }
    IEncounterEnvironment? EncounterEnvironment { get; }
    EncounterDialogInformation DialogInformation { get; }
    IEncounterScripting? EncounterScripting { get; }
    RewardInformation RewardInformation { get; }
    IFixedRewards? FixedRewards { get; }
    ILotteryRewards? LotteryRewards { get; }
    IReadOnlyDictionary<CurrencyType, float> CurrencyMultiplier { get; }
    float XPMultiplier { get; }

    /// <summary>Gives the battle up. Once it has ended either way, nothing changes it any more.</summary>
    void Reject();

    /// <inheritdoc cref="Reject"/>
    void Resolve(EncounterResult result);
}
