namespace Vell.Game.Model;

/// <summary>Tables with one entry for each star tier, beginning with tier 1.</summary>
static class TierTables
{
    /// <summary>Tiers beyond the table have its last entry, those below 1 its first.</summary>
    public static T ForTier<T>(this IReadOnlyList<T> table, int tier) => table[Math.Clamp(tier - 1, 0, table.Count - 1)];
}
