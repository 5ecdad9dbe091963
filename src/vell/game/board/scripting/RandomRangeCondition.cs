namespace Vell.Game.Board;

public sealed class RandomRangeCondition : ChanceCondition
{
    [Authored] public float percentageValue;

    protected override float Chance => percentageValue;
}
