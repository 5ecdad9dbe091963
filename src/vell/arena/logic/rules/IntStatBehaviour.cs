/*
 * Supplies StatBehaviour with the ExtraStaminaDrain stat, whatever statType holds, for modifiers
 * in whole numbers.
 */
namespace Vell.Arena;

public abstract class IntStatBehaviour : StatBehaviour<int>
{
    public enum StatType
    {
        ExtraStaminaDrain,
    }

    [Authored] public StatType statType;

    public override Stat<int, int> GetRelevantStat() => RelevantStatBag.ExtraStaminaDrain;
}
