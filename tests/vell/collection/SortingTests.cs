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

        void Add(string id, string kind, int tier, int level, bool isNew = false)
        {
            scene.Services.Resolve<InventoryAlienCreator>().TryCreateAlienInstance(out var alien, kind, "0", id, tier, level, xp: 0);
            inventory.AddAlien(alien!, isNew);
        }
    }

    public void Dispose() => scene.Dispose();

    string Sort(ISelectionSortingMetric order) =>
        string.Concat(order.GetSortedElements(scene.Services.Resolve<InventoryUI>().GetAllAliens(), forSlot: null).Select(static lens => lens.Data.InstanceID));

    [Theory]
    [InlineData("bcad", typeof(SelectionSortingByLevel), typeof(SelectionSortingByStarRating))]
    [InlineData("cdba", typeof(SelectionSortingByStarRating))]
    [InlineData("dabc", typeof(SelectionSortingByEquipped))]
    [InlineData("bcda", typeof(SelectionSortingByNew), typeof(SelectionSortingByStarRating))]
    [InlineData("bdca", typeof(SelectionSortingByName), typeof(SelectionSortingByLevel), typeof(SelectionSortingByStarRating))]
    [InlineData("abcd")]
    public void Elements_are_sorted_by_one_metric_after_the_other_and_equal_ones_keep_their_order(string expected, params Type[] orders) =>
        Assert.Equal(expected, Sort(new SelectionSortingByMultiple([.. orders.Select(static order => (ISelectionSortingMetric)Activator.CreateInstance(order)!)], null)));

    [Fact]
    public void Forced_sorting_metrics_come_first_except_those_that_the_player_has_chosen()
    {
        var (byTier, byLevel, byEquipped) = (new SelectionSortingByStarRating(), new SelectionSortingByLevel(), new SelectionSortingByEquipped());
        var order = new SelectionSortingByMultiple([byLevel, byTier], [byEquipped, byTier]);
        Assert.Equal(("dbca", byLevel.LocalizedId), (Sort(order), order.LocalizedId));
    }
}
