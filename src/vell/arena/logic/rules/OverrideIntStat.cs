namespace Vell.Arena;

public sealed class OverrideIntStat : IntStatBehaviour
{
    [Authored] public int valueModifier = 1;

    protected override int Value => valueModifier;
}
