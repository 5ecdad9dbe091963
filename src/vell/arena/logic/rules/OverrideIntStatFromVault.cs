namespace Vell.Arena;

/// <summary>Modifies a stat by a value that depends on the points of a vault.</summary>
public sealed class OverrideIntStatFromVault : IntStatBehaviour
{
    [Authored] public CVXPointVault pointVault = null!;
    [Authored] public int baseValue = 1;
    [Authored] public float pointValueScale = 1;

    protected override CVXPointVault Points => pointVault;
    protected override int Value => baseValue + (int)MathF.Round((float)pointVault.PointVault.TotalCount.Current * pointValueScale);
}
