namespace Vell.Game.Model;

/// <summary>The values of stat points: a base value that rises with the star tier, plus a value for each point.</summary>
public sealed class StatBalanceScriptable : Asset
{
    [Authored] internal AlienStatsStartingHealth alienStatsStartingHealth = new();
    [Authored] internal AlienStatsStartingTile alienStatsStartingTile = new();
    [Authored] internal AlienStatsGrowth alienStatsGrowth = new();
    [Authored] internal List<int> tierGrowthMultipliers = [0, 1, 3, 5, 8];
    [Authored] internal AlienStatsStartingHealth characterStatsStartingHealth = new();
    [Authored] internal AlienStatsStartingTile characterStatsStartingTile = new();

    // The stats of heroes and aliens have the same order, so that their types can be cast.

    /// <summary>Returns the value of one point, not the base value as the name suggests.</summary>
    public int GetBaseStatValue(CharacterStatType fromType) =>
        PointValue((AlienStatType)fromType, characterStatsStartingHealth, characterStatsStartingTile);

    /// <inheritdoc cref="GetBaseStatValue(CharacterStatType)"/>
    public int GetBaseStatValue(AlienStatType fromType) => PointValue(fromType, alienStatsStartingHealth, alienStatsStartingTile);

    /// <summary>Returns the base value of any stat, not only of health as the name suggests.</summary>
    public int GetFoundationHealthValue(AlienStatType fromType, int andTier) =>
        Foundation(fromType, andTier, alienStatsStartingHealth, alienStatsStartingTile);

    /// <inheritdoc cref="GetFoundationHealthValue(AlienStatType, int)"/>
    public int GetFoundationHealthValue(CharacterStatType fromType, int andTier) =>
        Foundation((AlienStatType)fromType, andTier, characterStatsStartingHealth, characterStatsStartingTile);

    /// <summary>Returns the value of one point that was gained by growing.</summary>
    public float GetGrowthStatValue(AlienStatType fromType) => fromType switch
    {
        AlienStatType.Smart => alienStatsGrowth.growthSmartValue,
        AlienStatType.Speed => alienStatsGrowth.growthSpeedValue,
        AlienStatType.Strength => alienStatsGrowth.growthStrengthValue,
        AlienStatType.Health => alienStatsGrowth.growthHealthValue,
        _ => 0,
    };

    /// <summary>Returns the factor for the bonus points that an alien gains at certain levels.</summary>
    public int GetTierGrowthMultiplier(int forTier) => tierGrowthMultipliers.Count == 0 ? 0 : tierGrowthMultipliers.ForTier(forTier);

    static int PointValue(AlienStatType type, AlienStatsStartingHealth health, AlienStatsStartingTile tile) => type switch
    {
        AlienStatType.Smart => tile.pointSmartValue,
        AlienStatType.Speed => tile.pointSpeedValue,
        AlienStatType.Strength => tile.pointStrengthValue,
        AlienStatType.Health => health.pointHealthValue,
        _ => 0,
    };

    static int Foundation(AlienStatType type, int tier, AlienStatsStartingHealth health, AlienStatsStartingTile tile) => type switch
    {
        AlienStatType.Smart => tile.foundationSmartValue + (tier - 1) * tile.foundationSmartValuePerTier,
        AlienStatType.Speed => tile.foundationSpeedValue + (tier - 1) * tile.foundationSpeedValuePerTier,
        AlienStatType.Strength => tile.foundationStrengthValue + (tier - 1) * tile.foundationStrengthValuePerTier,
        AlienStatType.Health => health.foundationHealth + (tier - 1) * health.foundationHealthPerTier,
        _ => 0,
    };
}

public sealed class AlienStatsStartingHealth
{
    public int foundationHealth = 100;
    public int foundationHealthPerTier = 25;
    public int pointHealthValue = 1;
}

public sealed class AlienStatsStartingTile
{
    public int foundationSmartValue, foundationSmartValuePerTier, pointSmartValue = 90;
    public int foundationSpeedValue, foundationSpeedValuePerTier, pointSpeedValue = 90;
    public int foundationStrengthValue, foundationStrengthValuePerTier, pointStrengthValue = 90;
}

public sealed class AlienStatsGrowth
{
    public float growthSmartValue = 1;
    public float growthSpeedValue = 1;
    public float growthStrengthValue = 1;
    public float growthHealthValue = 1;
}
