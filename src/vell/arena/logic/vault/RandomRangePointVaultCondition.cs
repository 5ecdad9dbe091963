namespace Vell.Arena;

/// <summary>A random condition whose probability is the total of a vault.</summary>
public sealed class RandomRangePointVaultCondition : ChanceCondition
{
    [Authored] public CVXPointVault pointVault = null!;

    protected override float Chance => (float)pointVault.PointVault.TotalCount.Current;
}
