using Vell.Game.Profile;

namespace Vell.Game.WorldMap;

public interface IBaseWorldMapNodeData
{
    string Id { get; }
}

/// <summary>A node with an opponent to fight.</summary>
public interface IWorldMapNodeEncounterData : IBaseWorldMapNodeData
{
    /// <summary>Raises the level and the star tier of the opponent's hero. The aliens have levels of their own.</summary>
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

    /// <summary>Has no effect, unlike the factor for coins.</summary>
    float PremiumCurrencyMultiplier { get; }
    float BasicCurrencyMultiplier { get; }
    string StartCombatDialogId { get; }
    string WinCombatDialogId { get; }
    string NodeUnlockedDialogId { get; }

    /// <summary>
    /// Whether the game restarts once the map has shown that the node is unlocked. For nodes that unlock something that only appears after a restart.
    /// </summary>
    bool RestartGameOnUnlockedUnvisited { get; }

    /// <summary>Whether the game asks for the player's birthday, unless it is known already, once the map has shown the first victory at the node.</summary>
    bool RequestAgeGateOnUnlockedCompleted { get; }
}
