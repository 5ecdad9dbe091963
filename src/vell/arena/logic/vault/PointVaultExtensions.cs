namespace Vell.Arena;

static class PointVaultExtensions
{
    /// <summary>To the nearest whole number; a half to the even one.</summary>
    public static int RoundedTotal(this CVXPointVault vault) => (int)MathF.Round((float)vault.PointVault.TotalCount.Current);
}
