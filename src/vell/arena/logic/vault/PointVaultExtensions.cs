namespace Vell.Arena;

static class PointVaultExtensions
{
    /// <summary>Rounds to the nearest whole number, and halves to the even one.</summary>
    public static int RoundedTotal(this CVXPointVault vault) => (int)MathF.Round((float)vault.PointVault.TotalCount.Current);
}
