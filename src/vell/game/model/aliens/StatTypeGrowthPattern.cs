namespace Vell.Game.Model;

/// <summary>The ranks that grow at each level. After its last entry the pattern repeats.</summary>
public sealed class StatTypeGrowthPattern : Asset
{
    [Authored] public IReadOnlyList<LevelGrowthDescriptors> TypeGrowthPatterns { get; init; } = [];
}

public sealed class LevelGrowthDescriptors
{
    [Authored] public IReadOnlyList<StatTypeGrowthDescriptors> GrowthDescriptors { get; init; } = [];
}
