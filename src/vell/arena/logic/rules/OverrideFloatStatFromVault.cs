namespace Vell.Arena;

/// <summary>Multiplies a factor for damage or healing, or increases another stat, by a value that depends on the points of a vault.</summary>
public sealed class OverrideFloatStatFromVault : FloatStatBehaviour
{
    [Authored] public CVXPointVault pointVault = null!;
    [Authored] public float baseValue = 1;
    [Authored] public float pointValueScale = 1;

    protected override CVXPointVault Points => pointVault;
    protected override float Value => baseValue + (float)pointVault.PointVault.TotalCount.Current * pointValueScale;
}
