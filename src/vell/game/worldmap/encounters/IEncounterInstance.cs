using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>A battle to be fought: its teams, place and rewards, and finally its result.</summary>
public interface IEncounterInstance
{
    /// <summary>Rejected if the battle is abandoned.</summary>
    IPromise<EncounterResult> CompletionPromise { get; }
    IEncounterSource EncounterSource { get; }

    /// <summary>The player's team.</summary>
    EncounterTeam LeftTeam { get; }
    EncounterTeam RightTeam { get; }

    /// <summary>Whether the player has won this battle before.</summary>
    bool HasBeatenBefore { get; }

    /// <summary>The difficulty rating that the opponent was created with.</summary>
    float DifficultyNumber { get; }
    IEncounterEnvironment? EncounterEnvironment { get; }
    EncounterDialogInformation DialogInformation { get; }
    IEncounterScripting? EncounterScripting { get; }
    RewardInformation RewardInformation { get; }
    IFixedRewards? FixedRewards { get; }
    ILotteryRewards? LotteryRewards { get; }

    /// <summary>Has no effect: the rewards already include the factor for coins, and the one for gems isn't applied.</summary>
    IReadOnlyDictionary<CurrencyType, float> CurrencyMultiplier { get; }
    float XPMultiplier { get; }

    /// <summary>Abandons the battle. Has no effect if the battle has already ended or been abandoned.</summary>
    void Reject();

    /// <summary>Ends the battle with a result. Has no effect if the battle has already ended or been abandoned.</summary>
    void Resolve(EncounterResult result);
}
