namespace Vell.Game.Board;

/// <summary>A condition that is true with a fixed chance.</summary>
public sealed class RandomRangeCondition : ChanceCondition
{
    /// <summary>From 0 to 1.</summary>
    [Authored] public float percentageValue;

    protected override float Chance => percentageValue;
}
