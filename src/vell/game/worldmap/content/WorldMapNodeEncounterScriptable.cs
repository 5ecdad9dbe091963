/*
 * Holds the hand-authored settings of a battle node on the star map and presents them as
 * IWorldMapNodeEncounterData, the form in which EncounterFactoryWorldMap reads them when it
 * creates the battle.
 */
using Vell.Game.Profile;

namespace Vell.Game.WorldMap;

public sealed class WorldMapNodeEncounterScriptable : BaseWorldMapNodeScriptable, IWorldMapNodeEncounterData
{
    [Authored] public float DifficultyLevel { get; init; }
    /// <summary>
    /// Needed for a playable node: EncounterFactoryWorldMap reads it without a null check for the
    /// opponent's hero, aliens and lines.
    /// </summary>
    [Authored] internal CombatCharacterInstanceTemplateScriptable enemyInstance = null!;
    [Authored] public EncounterScriptingScriptable? EncounterScriptingScriptable { get; init; }
    [Authored] internal EnvironmentScriptable? encounterEnvironment;
    [Authored] public LotteryRewardsScriptable? FirstTimeLotteryReward { get; init; }
    [Authored] public FixedRewardsScriptable? FirstTimeFixedReward { get; init; }
    [Authored] public LotteryRewardsScriptable? RepeatLotteryReward { get; init; }
    [Authored] public FixedRewardsScriptable? RepeatFixedReward { get; init; }
    [Authored] public List<VellUserTag> FirstTimeUserTagRewards { get; init; } = [];
    /// <summary>
    /// The neutral factor 1 keeps a node unchanged if nobody authors a multiplier.
    /// </summary>
    [Authored] public float XpMultiplier { get; init; } = 1;
    [Authored] public float PremiumCurrencyMultiplier { get; init; } = 1;
    [Authored] public float BasicCurrencyMultiplier { get; init; } = 1;
    [Authored] public string StartCombatDialogId { get; init; } = "";
    [Authored] public string WinCombatDialogId { get; init; } = "";
    [Authored] public string NodeUnlockedDialogId { get; init; } = "";
    [Authored] public bool RestartGameOnUnlockedUnvisited { get; init; }
    [Authored] public bool RequestAgeGateOnUnlockedCompleted { get; init; }

    public ICombatInstanceTemplate EnemyInstance => enemyInstance;
    /// <summary>
    /// Null is allowed: the battle then takes place in the environment of the zone.
    /// </summary>
    public IEncounterEnvironment? EncounterEnvironment => encounterEnvironment;
}
