namespace Vell.Game.Model;

/// <summary>How many points a growing stat gains for each level, in bands that begin at a level.</summary>
public sealed class StatGrowthProfile : Asset
{
    [Authored] public IReadOnlyList<AlienStatGrowthDetail> GrowthDetails { get; init; } = [];
}

public sealed class AlienStatGrowthDetail
{
    [Authored] public int LevelStart { get; init; }
    [Authored] public int GrowthPointValue { get; init; }
}
