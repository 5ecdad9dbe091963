namespace Vell.Game.Model;

public sealed class AlienBaseStatPointBreakdown
{
    [Authored] public int StartingSmartPoints { get; init; }
    [Authored] public int StartingSpeedPoints { get; init; }
    [Authored] public int StartingStrengthPoints { get; init; }
    [Authored] public int StartingHealthPoints { get; init; }
}

/// <summary>The growth rank of each stat.</summary>
public sealed class AlienBaseGrowthDescriptors
{
    [Authored] public StatTypeGrowthDescriptors SmartDescriptor { get; init; }
    [Authored] public StatTypeGrowthDescriptors SpeedDescriptor { get; init; }
    [Authored] public StatTypeGrowthDescriptors StrengthDescriptor { get; init; }
    [Authored] public StatTypeGrowthDescriptors HealthDescriptor { get; init; }
}

/// <summary>
/// How the level and the star tier raise the stats behind tile matches, and health. At each level, the growth pattern selects the ranks that grow, and
/// the main growth details say by how many points.
/// </summary>
public sealed class AlienBaseStatGrowthBreakdown
{
    [Authored] public StatTypeGrowthPattern TileStatGrowthPattern { get; init; } = null!;
    [Authored] public StatGrowthProfile TileStatMainGrowthDetails { get; init; } = null!;

    /// <summary>Bonus points that are multiplied by a factor for the star tier.</summary>
    [Authored] public StatAddativeGrowthProfile TileStatTierAddativeGrowthProfile { get; init; } = null!;

    /// <summary>Bonus points that are the same for all star tiers.</summary>
    [Authored] public IReadOnlyList<StatAddativeGrowthProfile> TileStatGenericAddativeGrowthProfiles { get; init; } = [];
    [Authored] public StatTypeGrowthPattern HealthStatGrowthPattern { get; init; } = null!;
    [Authored] public StatGrowthProfile HealthStatMainGrowthDetails { get; init; } = null!;
    [Authored] public StatAddativeGrowthProfile HealthStatTierAddativeGrowthProfile { get; init; } = null!;
    [Authored] public IReadOnlyList<StatAddativeGrowthProfile> HealthStatGenericAddativeGrowthProfiles { get; init; } = [];
}
