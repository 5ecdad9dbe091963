namespace Vell.Game.Model;

/// <summary>Which ranks grow at each step from level to level; after the last entry it begins again.</summary>
public sealed class StatTypeGrowthPattern : Asset
{
    [Authored] public IReadOnlyList<LevelGrowthDescriptors> TypeGrowthPatterns { get; init; } = [];
}

public sealed class LevelGrowthDescriptors
{
    [Authored] public IReadOnlyList<StatTypeGrowthDescriptors> GrowthDescriptors { get; init; } = [];
}
