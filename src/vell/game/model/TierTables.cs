namespace Vell.Game.Model;

/// <summary>Tables with one entry for each star tier, beginning with tier 1.</summary>
static class TierTables
{
    /// <summary>Returns the entry of a tier. Tiers beyond the table use its last entry, tiers below 1 its first.</summary>
    public static T ForTier<T>(this IReadOnlyList<T> table, int tier) => table[Math.Clamp(tier - 1, 0, table.Count - 1)];
}
