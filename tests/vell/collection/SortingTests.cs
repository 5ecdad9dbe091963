/*
 * Checks the order in which sorting metrics put the aliens of an inventory, alone, combined, and
 * with forced metrics ahead of the chosen ones. The constructor adds four aliens, a to d, some of
 * which tie in name, tier or level, and equips d. Sort runs a metric over them and joins their
 * IDs, so an expected order is a short string such as "bcad".
 */
using Vell.Tests.Menu;

namespace Vell.Tests.Collection;

public sealed class SortingTests : IDisposable
{
    readonly TestServiceScene scene = new();

    public SortingTests()
    {
        var inventory = scene.Services.Resolve<Inventory>();
        Add("a", "vespra", tier: 1, level: 12);
        Add("b", "bolgrum", tier: 2, level: 30, isNew: true);
        Add("c", "vespra", tier: 3, level: 12);
        Add("d", "bolgrum", tier: 3, level: 9);
        inventory.EquipAlien(0, "d");

        void Add(string id, string baseID, int tier, int level, bool isNew = false)
        {
            scene.Services.Resolve<InventoryAlienCreator>().TryCreateAlienInstance(out var alien, baseID, archetypeID: "0", id, tier, level, xp: 0);
            inventory.AddAlien(alien!, isNew);
        }
    }

    public void Dispose() => scene.Dispose();

    /// <summary>Returns the IDs of all aliens in the order that the metric gives them.</summary>
    string Sort(ISelectionSortingMetric metric) =>
        string.Concat(metric.GetSortedElements(scene.Services.Resolve<InventoryUI>().GetAllAliens(), forSlot: null).Select(static element => element.Data.InstanceID));

    /// <summary>
    /// For "bcad", level puts b (30) first and d (9) last. a and c tie at 12, so the next metric
    /// decides, and c with tier 3 precedes a with tier 1. Without a metric the order of adding
    /// remains.
    /// </summary>
    [Theory]
    [InlineData("bcad", typeof(SelectionSortingByLevel), typeof(SelectionSortingByStarRating))]
    [InlineData("cdba", typeof(SelectionSortingByStarRating))]
    [InlineData("dabc", typeof(SelectionSortingByEquipped))]
    [InlineData("bcda", typeof(SelectionSortingByNew), typeof(SelectionSortingByStarRating))]
    [InlineData("bdca", typeof(SelectionSortingByName), typeof(SelectionSortingByLevel), typeof(SelectionSortingByStarRating))]
    [InlineData("abcd")]
    public void Elements_are_sorted_by_one_metric_after_the_other_and_equal_ones_keep_their_order(string expectedIds, params Type[] metrics) =>
        Assert.Equal(expectedIds, Sort(new SelectionSortingByMultiple(
            [.. metrics.Select(static metric => (ISelectionSortingMetric)Activator.CreateInstance(metric)!)], forcedPrimarySortingMetric: null)));

    [Fact]
    public void Forced_sorting_metrics_come_first_except_those_that_the_player_has_chosen()
    {
        var (byTier, byLevel, byEquipped) = (new SelectionSortingByStarRating(), new SelectionSortingByLevel(), new SelectionSortingByEquipped());
        // Tier is both forced and chosen, so it keeps its chosen place after level. d comes first
        // as the equipped one, then b by level, then c before a by tier: "dbca". With tier still
        // forced, c would come before b.
        var metric = new SelectionSortingByMultiple([byLevel, byTier], [byEquipped, byTier]);
        Assert.Equal("dbca", Sort(metric));
        // The name shown is that of the first chosen metric, not that of a forced one.
        Assert.Equal(byLevel.LocalizedId, metric.LocalizedId);
    }
}
