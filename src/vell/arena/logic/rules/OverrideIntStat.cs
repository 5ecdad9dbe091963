namespace Vell.Arena;

/// <summary>Increases a stat by a fixed value, without replacing the stat's own value.</summary>
public sealed class OverrideIntStat : IntStatBehaviour
{
    [Authored] public int valueModifier = 1;

    protected override int Value => valueModifier;
}
