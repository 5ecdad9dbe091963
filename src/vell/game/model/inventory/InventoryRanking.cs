namespace Vell.Game.Model;

/// <summary>
/// Ranks aliens and heroes by value. The best of each kind is the one with the most stars, but the list of the best aliens is sorted by level.
/// </summary>
static class InventoryRanking
{
    public static List<IInventoryAlienInstance> GetMostValuable(IReadOnlyList<IInventoryAlienInstance> aliens, int count)
    {
        var best = BestOfEachBase(aliens);
        return [.. aliens.Where(best.Contains).OrderByDescending(Level).ThenByDescending(StarTier).ThenByDescending(XP).Take(count)];
    }

    public static IReadOnlyList<IInventoryAlienInstance> GetLeastValuable(IReadOnlyList<IInventoryAlienInstance> aliens, int number)
    {
        var best = BestOfEachBase(aliens);
        var duplicates = SortBestFirst(aliens).GroupBy(BaseID).SelectMany(kind => kind.Skip(1));
        return [.. LowestFirst(duplicates).Concat(LowestFirst(aliens.Where(best.Contains))).Take(number)];

        static IEnumerable<IInventoryAlienInstance> LowestFirst(IEnumerable<IInventoryAlienInstance> selection) =>
            selection.OrderBy(StarTier).ThenBy(Level).ThenBy(XP);
    }

    public static IReadOnlyList<IInventoryCharacterInstance> GetLeastValuable(IReadOnlyList<IInventoryCharacterInstance> heroes, int number)
    {
        // Reversed, so that the last one added comes first among equals.
        var kinds = heroes.Reverse().OrderByDescending(StarTier).GroupBy(hero => hero.Representation.CharacterBase.BaseID).ToArray();
        var best = kinds.Select(kind => kind.First()).ToHashSet();
        var duplicates = kinds.SelectMany(kind => kind.Skip(1));
        return [.. duplicates.OrderBy(StarTier).Concat(heroes.Where(best.Contains).OrderBy(StarTier)).Take(number)];
    }

    static HashSet<IInventoryAlienInstance> BestOfEachBase(IReadOnlyList<IInventoryAlienInstance> aliens) =>
        SortBestFirst(aliens).DistinctBy(BaseID).ToHashSet();

    /// <summary>Sorts the best aliens first. Among equals, the last one added comes first.</summary>
    static IEnumerable<IInventoryAlienInstance> SortBestFirst(IReadOnlyList<IInventoryAlienInstance> aliens) =>
        aliens.Reverse().OrderByDescending(StarTier).ThenByDescending(Level).ThenByDescending(XP);

    static string BaseID(IInventoryAlienInstance alien) => alien.Representation.AlienBase.BaseID;
    static int StarTier(IInventoryAlienInstance alien) => alien.Progress.StarTier.Current;
    static int StarTier(IInventoryCharacterInstance hero) => hero.Progress.StarTier.Current;
    static int Level(IInventoryAlienInstance alien) => alien.Progress.Level.Current;
    static int XP(IInventoryAlienInstance alien) => alien.Progress.XP.Current;
}
