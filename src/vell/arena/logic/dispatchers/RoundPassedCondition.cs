/*
 * Supplies the authored number as the threshold that RoundsPassed compares with the rounds since
 * activation.
 */
namespace Vell.Arena;

/// <inheritdoc cref="RoundsPassed"/>
public sealed class RoundPassedCondition : RoundsPassed
{
    [Authored] public int Rounds;

    protected override decimal NeededRounds => Rounds;
}
