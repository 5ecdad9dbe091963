namespace Vell.Game.Model;

/// <summary>One-off bonus points for stats of certain ranks when a level is reached, on top of their steady growth.</summary>
public sealed class StatAddativeGrowthProfile : Asset
{
    [Authored] public IReadOnlyList<StatAddativeGrowthDetails> AddativeGrowthDetails { get; init; } = [];
}

public sealed class StatAddativeGrowthDetails
{
    [Authored] int pointBonus;

    /// <summary>The level at which the bonus is added.</summary>
    [Authored] public int AddativeToLevel { get; init; }

    /// <summary>The ranks of the stats that get the bonus.</summary>
    [Authored] public LevelGrowthDescriptors GrowthTypeDescriptors { get; init; } = new();
    public int PointsBonus { get => pointBonus; init => pointBonus = value; }
}
