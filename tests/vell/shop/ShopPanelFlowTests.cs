/*
 * Runs the shop panel through its life cycle and checks the order, visibility, reuse and scroll
 * position of its entries. The flow expects four calls in order: BeforeActivation,
 * AfterActivation, BeforeInactivation and AfterInactivation. ShowShop and HideShop make them in
 * pairs, while tests that look at a moment in between make them directly. The sample shop supplies
 * the items and counts in ListingCount how often it was asked for them, and the results are read
 * from the objects below the screen.
 */
using Kestra.Vantrel;
using Vell.App.Debug;
using Vell.Tests.Menu;

namespace Vell.Tests.Shop;

public sealed class ShopPanelFlowTests : IDisposable
{
    readonly TestServiceScene scene = new();
    /// <summary>
    /// The root under which Titles and Visibility search for entries.
    /// </summary>
    readonly SceneObject screen;
    readonly ShopPanelFlow flow;
    readonly SampleShop shop;

    public ShopPanelFlowTests()
    {
        screen = scene.Scene.Create("Screen");
        screen.Add<Canvas>();
        var area = screen.CreateChild("Place", isRect: true);
        ((UIRect)area.Transform).SizeDelta = new(1125, 1700);
        (flow, shop) = ShopPage.Open(scene.Services, (UIRect)area.Transform);
    }

    public void Dispose() => scene.Dispose();

    /// <summary>The titles of the entries. Notices are entries, too.</summary>
    string[] Titles => [.. screen.GetAllInChildren<ShopPurchasableButton>().Select(entry => entry.PurchasableTitleText!.Text)];

    /// <summary>The opacity of the faintest entry, from 0 to 1.</summary>
    float Visibility => screen.GetAllInChildren<ShopPurchasableButton>().Min(entry => entry.Object.GetAllInChildren<CanvasGroup>().Min(group => group.Alpha));

    [Fact]
    public void Shop_sections_are_sorted_by_priority_and_large_entries_precede_rows_of_three()
    {
        var (lateTab, earlyTab) = (shop.CreateTab(priority: 5, "Late"), shop.CreateTab(priority: 1, "Early"));
        shop.Items =
        [
            CreateSmallItem(lateTab, "1"), CreateSmallItem(lateTab, "2"), CreateSmallItem(lateTab, "3"), CreateSmallItem(lateTab, "4"),
            // The other entries have the default size, which is small.
            shop.CreateItem(lateTab, "Large", "kit/icons/gift", price: "5", ShopPlacementType.Standard),
            CreateSmallItem(earlyTab, "First"),
        ];
        ShowShop();
        // A lower number comes first, so the tab with priority 1 precedes the one with 5, although
        // it was created later. "Large" is fifth in the items but moves ahead of the small entries
        // of its tab.
        Assert.Equal(["First", "Large", "1", "2", "3", "4"], Titles);
        // The entries of each row: "First", then "1" to "3", then "4".
        Assert.Equal([1, 3, 1], screen.GetAllInChildren<ShopMinorContentContainer>().Select(row => row.Object.GetAllInChildren<ShopPurchasableButton>().Count));
        Assert.Equal(1, Visibility);
    }

    [Fact]
    public void A_finished_shop_list_is_kept_and_an_interrupted_or_outdated_one_is_built_again()
    {
        // The player leaves before the shop has asked for its items.
        shop.Items = [CreateSmallItem(shop.CreateTab(priority: 1, "Tab"), "Entry")];
        flow.BeforeActivation(default);
        flow.AfterActivation(default);
        scene.Test.Step(2);
        HideShop(closes: false);
        // Two frames after activation the list hasn't been requested yet, so there is nothing that
        // could be kept.
        Assert.Equal(0, shop.ListingCount);

        ShowShop();
        HideShop(closes: false);
        // The finished list is shown again, so the count stays at 1.
        ShowShop();
        Assert.Equal(1, shop.ListingCount);
        Assert.Equal(1, Visibility);

        HideShop(closes: false);
        shop.Rebuild();
        // Rebuild only makes the list outdated. The shop is asked again when it is next shown.
        Assert.Equal(1, shop.ListingCount);
        ShowShop();
        Assert.Equal(2, shop.ListingCount);

        // Unlike hiding, closing removes the entries.
        HideShop(closes: true);
        Assert.Empty(Titles);
    }

    [Fact]
    public void A_shop_list_that_cannot_be_loaded_shows_a_message()
    {
        // Null means that the list couldn't be loaded, while an empty array would be a shop
        // without items.
        shop.Items = null;
        ShowShop();
        Assert.Equal(["The shop is out of reach. Please check your connection."], Titles);
    }

    [Fact]
    public void The_loading_notice_of_the_shop_appears_only_after_a_longer_wait()
    {
        // AfterActivation is held back, so the list isn't built and the shop goes on waiting.
        flow.BeforeActivation(default);
        scene.Test.RunSeconds(.35);
        // The notice exists already but is transparent. Without an entry, Visibility would throw,
        // as there would be no minimum.
        Assert.Equal(0, Visibility);
        scene.Test.RunSeconds(.4);
        Assert.Single(Titles);
        Assert.Equal(1, Visibility);

        // The notice keeps its height while the list grows below it.
        var notice = screen.GetInChildren<ShopPurchasableButton>()!.LayoutRect;
        float height = notice.Rect.Height;
        // Each entry gets a tab of its own, which makes 30 sections.
        shop.Items = [.. Enumerable.Range(0, 30).Select(i => CreateSmallItem(shop.CreateTab(priority: 1, "Tab"), $"{i}"))];
        flow.AfterActivation(default);
        for (; notice.Object.IsActiveInHierarchy; scene.Test.Step()) Assert.Equal(height, notice.Rect.Height);
    }

    [Fact]
    public void Reused_shop_entries_stay_hidden_until_the_list_is_complete()
    {
        shop.Items = [CreateSmallItem(shop.CreateTab(priority: 1, "Tab"), "Entry")];
        ShowShop();
        // Closing gives the entries back, so the next opening reuses them together with the
        // opacity they had when they were fully shown.
        HideShop(closes: true);
        // ShowShop would run on for 3 seconds and miss the moment at which the new entries exist
        // beside the notice.
        flow.BeforeActivation(default);
        flow.AfterActivation(default);
        while (!Titles.Contains("Entry")) scene.Test.Step();
        // The loading notice is still shown above the new entries.
        for (; Titles.Length > 1; scene.Test.Step())
            Assert.All(screen.GetAllInChildren<ShopPanelCategoryComp>()[0].Object.GetAllInChildren<CanvasGroup>().Where(static group => group.Object.Name is "Header" or "Card"),
                static group => Assert.Equal(0, group.Alpha));
    }

    [Fact]
    public void The_shop_opens_scrolled_to_the_highlighted_entry()
    {
        var tab = shop.CreateTab(priority: 1, "Tab");
        // Only entry 20 of 30 is highlighted. Its position is about 1 - 20 / 30 = .33, and the
        // range below leaves room for the header and the height of the view.
        shop.Items = [.. Enumerable.Range(0, 30).Select(i => shop.CreateItem(tab, $"{i}", "kit/icons/gift", price: "5", isHighlighted: i == 20))];
        ShowShop();
        // 1 is the top of the list, 0 its end. The entry is two thirds of the way down.
        Assert.InRange(flow.ShopScrollView.VerticalPosition, .1f, .5f);
    }

    ShopItem CreateSmallItem(ShopTab tab, string title) => shop.CreateItem(tab, title, "kit/icons/gift", price: "5");

    /// <summary>
    /// Returns when the list is complete and faded in. The 3 seconds cover both, so tests can check
    /// the entries right away.
    /// </summary>
    void ShowShop()
    {
        flow.BeforeActivation(default);
        scene.Test.Step(2);
        flow.AfterActivation(default);
        scene.Test.RunSeconds(3);
    }

    /// <param name="closes">If false, the shop is only hidden for a while.</param>
    void HideShop(bool closes)
    {
        // Both calls get the same flag, since they belong to one inactivation.
        flow.BeforeInactivation(new(ShouldCleanUp: closes));
        flow.AfterInactivation(new(ShouldCleanUp: closes));
        scene.Test.Step(2);
    }
}
