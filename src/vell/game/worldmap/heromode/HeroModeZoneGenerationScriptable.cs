/*
 * Describes a zone to be generated: the array of villains settles both the number of nodes and,
 * for each one, the type, level, tier and optional rewards.
 */
namespace Vell.Game.WorldMap;

/// <summary>Settings for generating a zone: its possible themes, and a node for each villain.</summary>
public sealed class HeroModeZoneGenerationScriptable : Asset
{
    [Authored] public HeroModeZoneThemeScriptable[] PossibleZoneThemes { get; init; } = [];
    [Authored] internal HeroModeVillainInfo[] heroModeVillainInfo = [];

    public HeroModeVillainInfo[] VillainInfo => heroModeVillainInfo;
    /// <summary>
    /// Derived from the array, so three entries give 3 and an empty array gives 0.
    /// </summary>
    public int NumberOfNodes => heroModeVillainInfo.Length;
}

public sealed class HeroModeVillainInfo
{
    public VillainType villainType;
    public int level = 1;
    public int tier = 1;
    public FixedRewardsScriptable? fixedRewards;
    public LotteryRewardsScriptable? lotteryRewards;
}

public enum VillainType
{
    Minor,
    Major,
    Boss,
}
