namespace Vell.Game.Model;

/// <summary>Points that stats of some ranks get once, on top of their steady growth, when a level is reached.</summary>
public sealed class StatAddativeGrowthProfile : Asset
{
    [Authored] public IReadOnlyList<StatAddativeGrowthDetails> AddativeGrowthDetails { get; init; } = [];
}

public sealed class StatAddativeGrowthDetails
{
    [Authored] int pointBonus;

    [Authored] public int AddativeToLevel { get; init; }
    [Authored] public LevelGrowthDescriptors GrowthTypeDescriptors { get; init; } = new();
    public int PointsBonus { get => pointBonus; init => pointBonus = value; }
}
