namespace Vell.Arena;

public sealed class OverrideFloatStat : FloatStatBehaviour
{
    [Authored] public float valueModifier = 1;

    protected override float Value => valueModifier;
}
