namespace Vell.Arena;

/// <summary>Modifies a stat by a fixed value, without replacing the stat's own value.</summary>
public sealed class OverrideFloatStat : FloatStatBehaviour
{
    [Authored] public float valueModifier = 1;

    protected override float Value => valueModifier;
}
