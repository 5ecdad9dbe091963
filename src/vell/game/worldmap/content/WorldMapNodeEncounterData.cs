/*
 * Describes a node with a battle by a struct of plain fields and a class that offers them through
 * IWorldMapNodeEncounterData. Code either fills the struct itself or passes a
 * WorldMapNodeEncounterScriptable, whose values the second constructor copies into such a struct.
 * Each property then reads the field of the same name. A new value therefore needs a field, a line
 * in that copy and a property, besides its place in the interface.
 */
using Vell.Game.Profile;

namespace Vell.Game.WorldMap;

/// <summary>The values of an <see cref="IWorldMapNodeEncounterData"/>, which explains them. For nodes that are put together by code.</summary>
public struct WorldMapNodeEncounterDataConfig
{
    /// <summary>
    /// A field that isn't set keeps its default without a compiler error, so texts such as this one
    /// are then null, although their type doesn't allow it.
    /// </summary>
    public string Id;
    public float DifficultyLevel;
    public ICombatInstanceTemplate EnemyInstance;
    public EncounterScriptingScriptable? EncounterScriptingScriptable;
    public IEncounterEnvironment? EncounterEnvironment;
    public LotteryRewardsScriptable? FirstTimeLotteryReward;
    public FixedRewardsScriptable? FirstTimeFixedReward;
    public LotteryRewardsScriptable? RepeatLotteryReward;
    public FixedRewardsScriptable? RepeatFixedReward;
    /// <summary>
    /// Null unless set, not an empty list; code that has no tags to give must assign an empty list
    /// if readers are to loop over it.
    /// </summary>
    public List<VellUserTag> FirstTimeUserTagRewards;
    /// <summary>
    /// The multipliers start at 0, not at a neutral 1, so code that wants the normal amount has to
    /// set them.
    /// </summary>
    public float XpMultiplier;
    public float PremiumCurrencyMultiplier;
    public float BasicCurrencyMultiplier;
    public string StartCombatDialogId;
    public string WinCombatDialogId;
    public string NodeUnlockedDialogId;
    public bool RestartGameOnUnlockedUnvisited;
    public bool RequestAgeGateOnUnlockedCompleted;
}

/// <summary>
/// The struct is passed by value, so changing the caller's config afterwards doesn't affect this
/// object. The objects that its fields refer to are still shared.
/// </summary>
public sealed class WorldMapNodeEncounterData(WorldMapNodeEncounterDataConfig config) : IWorldMapNodeEncounterData
{
    /// <summary>
    /// Reads every property of the node once, here; a value that the node changes later isn't
    /// picked up. If a line is missing from this list, the code still compiles and the property
    /// returns null, 0 or false for nodes made this way.
    /// </summary>
    public WorldMapNodeEncounterData(WorldMapNodeEncounterScriptable node) : this(new WorldMapNodeEncounterDataConfig
    {
        Id = node.Id,
        DifficultyLevel = node.DifficultyLevel,
        EnemyInstance = node.EnemyInstance,
        EncounterScriptingScriptable = node.EncounterScriptingScriptable,
        EncounterEnvironment = node.EncounterEnvironment,
        FirstTimeLotteryReward = node.FirstTimeLotteryReward,
        FirstTimeFixedReward = node.FirstTimeFixedReward,
        RepeatLotteryReward = node.RepeatLotteryReward,
        RepeatFixedReward = node.RepeatFixedReward,
        FirstTimeUserTagRewards = node.FirstTimeUserTagRewards,
        XpMultiplier = node.XpMultiplier,
        PremiumCurrencyMultiplier = node.PremiumCurrencyMultiplier,
        BasicCurrencyMultiplier = node.BasicCurrencyMultiplier,
        StartCombatDialogId = node.StartCombatDialogId,
        WinCombatDialogId = node.WinCombatDialogId,
        NodeUnlockedDialogId = node.NodeUnlockedDialogId,
        RestartGameOnUnlockedUnvisited = node.RestartGameOnUnlockedUnvisited,
        RequestAgeGateOnUnlockedCompleted = node.RequestAgeGateOnUnlockedCompleted,
    })
    { }

    public string Id => config.Id;
    public float DifficultyLevel => config.DifficultyLevel;
    public ICombatInstanceTemplate EnemyInstance => config.EnemyInstance;
    public EncounterScriptingScriptable? EncounterScriptingScriptable => config.EncounterScriptingScriptable;
    public IEncounterEnvironment? EncounterEnvironment => config.EncounterEnvironment;
    public LotteryRewardsScriptable? FirstTimeLotteryReward => config.FirstTimeLotteryReward;
    public FixedRewardsScriptable? FirstTimeFixedReward => config.FirstTimeFixedReward;
    public LotteryRewardsScriptable? RepeatLotteryReward => config.RepeatLotteryReward;
    public FixedRewardsScriptable? RepeatFixedReward => config.RepeatFixedReward;
    /// <summary>
    /// Hands out the list from the config itself, not a copy: adding a tag to it changes what the
    /// next reader gets.
    /// </summary>
    public List<VellUserTag> FirstTimeUserTagRewards => config.FirstTimeUserTagRewards;
    public float XpMultiplier => config.XpMultiplier;
    public float PremiumCurrencyMultiplier => config.PremiumCurrencyMultiplier;
    public float BasicCurrencyMultiplier => config.BasicCurrencyMultiplier;
    public string StartCombatDialogId => config.StartCombatDialogId;
    public string WinCombatDialogId => config.WinCombatDialogId;
    public string NodeUnlockedDialogId => config.NodeUnlockedDialogId;
    public bool RestartGameOnUnlockedUnvisited => config.RestartGameOnUnlockedUnvisited;
    public bool RequestAgeGateOnUnlockedCompleted => config.RequestAgeGateOnUnlockedCompleted;
}
