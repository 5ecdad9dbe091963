namespace Vell.Arena;

/// <summary>The vault holds the chance.</summary>
public sealed class RandomRangePointVaultCondition : ChanceCondition
{
    [Authored] public CVXPointVault pointVault = null!;

    protected override float Chance => (float)pointVault.PointVault.TotalCount.Current;
}
