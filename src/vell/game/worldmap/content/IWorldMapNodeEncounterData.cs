using Vell.Game.Profile;

namespace Vell.Game.WorldMap;

public interface IBaseWorldMapNodeData
{
    string Id { get; }
}

/// <summary>A node with an opponent to fight.</summary>
public interface IWorldMapNodeEncounterData : IBaseWorldMapNodeData
{
    float DifficultyLevel { get; }
    ICombatInstanceTemplate EnemyInstance { get; }
    EncounterScriptingScriptable? EncounterScriptingScriptable { get; }
    IEncounterEnvironment? EncounterEnvironment { get; }
    LotteryRewardsScriptable? FirstTimeLotteryReward { get; }
    FixedRewardsScriptable? FirstTimeFixedReward { get; }
    LotteryRewardsScriptable? RepeatLotteryReward { get; }
    FixedRewardsScriptable? RepeatFixedReward { get; }
    List<VellUserTag> FirstTimeUserTagRewards { get; }
    float XpMultiplier { get; }
    float PremiumCurrencyMultiplier { get; }
    float BasicCurrencyMultiplier { get; }
    string StartCombatDialogId { get; }
    string WinCombatDialogId { get; }
    string NodeUnlockedDialogId { get; }
    bool RestartGameOnUnlockedUnvisited { get; }
    bool RequestAgeGateOnUnlockedCompleted { get; }
}
