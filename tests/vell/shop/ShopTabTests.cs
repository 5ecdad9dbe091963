/*
 * Runs the shop tab of a real menu by simulated taps and key presses, then checks the screens and
 * the coin balance. The constructor leaves the game at the open tab, and the tests start from that
 * state, with a game of their own. OpenWindow finds an entry through TapEntry and waits for its
 * purchase window, and CloseWindow waits until the navigation is back at its root. The test of the
 * announcement doesn't touch the tab and builds its banner from the game's container instead.
 */
using Kestra.Vantrel;
using Vell.App.Debug;
using Vell.Game.Ads;
using Vell.Game.Menu;
using Vell.Game.Shop;
using Vell.Tests.App;

namespace Vell.Tests.Shop;

/// <summary>Tests the menu's shop tab by touch.</summary>
public sealed class ShopTabTests : IDisposable
{
    readonly TestGame game = TestGame.InMenu();
    readonly Component panel;

    /// <summary>
    /// The tab is opened through its tray button, as a player would do it. The wait for a known
    /// entry is needed because FindEntry can only find entries that the panel has already created.
    /// </summary>
    public ShopTabTests()
    {
        var shopTab = Navigation.Tabs.First(static tab => tab.AssetName == "Shop");
        game.Tap(Navigation.NavOverlay.GetTrayButtonTransform(shopTab)!);
        panel = (Component)Navigation.GetPanel(shopTab);
        game.Until(() => Navigation.AtRoot && FindEntry("120 coins") != null);
        game.Step(60);
    }

    public void Dispose() => game.Dispose();

    PanelNavigationController Navigation => game.Resolve<PanelNavigationController>();
    /// <summary>
    /// Leaves out inactive components, so a wait on the result also waits until the panel is shown.
    /// </summary>
    T? FindVisible<T>() where T : Component => game.World.Scenes.Find<T>(includeInactive: false);
    int Coins => game.Resolve<IReadableInventory>().GetCurrency(CurrencyType.BasicCurrency);

    [Fact]
    public void An_offer_that_costs_too_much_is_refused_and_the_shop_stays_usable()
    {
        var window = OpenWindow("3,200 coins");
        var priceButton = window.Object.GetInChildren<ConfirmableCurrencyPurchaseButton>()!;
        // One tap is enough to bring up the failure, without a second one to confirm the price.
        game.Tap(priceButton.Button);
        game.Step(10);
        Assert.True(priceButton.FailureComp.Object.IsActive);

        CloseWindow(window);
        // The entry is searched for again after closing, so this also fails if the list has lost
        // it.
        Assert.Equal("3,200 coins", FindEntry("3,200 coins")!.PurchasableTitleText!.Text);
    }

    [Fact]
    public void The_purchase_window_of_a_crystal_leads_to_its_info_page_and_back()
    {
        var window = OpenWindow("Rare Crystal");
        game.Tap(window.GetInChildren<ShopModalListItem>()!);
        game.Until(() => FindVisible<InfoPanelLoot>()?.IsFullyActive() == true);
        game.Step(10);
        game.Press(Key.Escape);
        // The window from before must become active again, not a new one, because CloseWindow goes
        // on with this instance.
        game.Until(window.Panel.IsFullyActive);
        game.Step(20);
        CloseWindow(window);
    }

    [Fact]
    public void A_video_in_the_shop_gives_120_coins_and_then_disappears_from_the_list()
    {
        // Read before the video, so that the reward is checked as a difference and the starting
        // balance doesn't matter.
        int coinsBefore = Coins;
        TapEntry("120 coins");
        game.Until(() => FindVisible<RewardVideoPanel>()?.IsFullyActive == true);
        game.Tap(FindVisible<RewardVideoPanel>()!.Object.GetAllInChildren<Button>().First(static button => button.Object.Name == "Watch"));
        game.Until(() => FindVisible<HouseAdScreen>()?.close.Object.IsActiveInHierarchy == true);
        game.Tap(FindVisible<HouseAdScreen>()!.close);
        game.Until(() => Coins == coinsBefore + 120 && Navigation.AtRoot);
        // The entry may vanish later than the coins arrive, so this is waited for separately.
        game.Until(() => FindEntry("120 coins") == null);
    }

    [Fact]
    public void The_announcement_of_an_offer_shows_its_price_in_the_store()
    {
        var offer = game.World.Resources.LoadAll<VellRealCurrencyShopItem>().First(static offer => offer.Id == "gems_jar");
        // The sub-container adds this one offer to the game's services, and the banner is then
        // created from it.
        var services = game.Resolve<Container>().CreateSubContainer(container => container.Bind<VellRealCurrencyShopItem>().ToInstance(offer));
        var banner = BannersPage.CreateBanner(services, "summer_gems");
        banner.Show();
        game.Until(() => banner.Object.GetAllInChildren<Label>().Exists(static label => label.Text == "$4.99"), seconds: 5);
    }

    ShopPurchaseModal OpenWindow(string offer)
    {
        TapEntry(offer);
        game.Until(() => FindVisible<ShopPurchaseModal>()?.Panel.IsFullyActive() == true);
        game.Step();
        return FindVisible<ShopPurchaseModal>()!;
    }

    void CloseWindow(ShopPurchaseModal window)
    {
        game.Tap(window.Object.GetAllInChildren<Button>().First(static button => button.Object.Name == "Close"));
        game.Until(() => Navigation.AtRoot && !window.Object.IsActive);
    }

    /// <summary>
    /// An entry that is already in view is tapped without scrolling. Otherwise the list moves from
    /// position 1 towards 0 in steps of .05, which are about twenty, with two game steps after each
    /// move before the position is measured again.
    /// </summary>
    void TapEntry(string title)
    {
        var entry = FindEntry(title)!;
        var list = panel.GetInChildren<ScrollView>()!;
        // Scrolls down until the entry is in view.
        for (float position = 1; position >= 0 && !IsInView(list, entry); position -= .05f)
        {
            list.VerticalPosition = position;
            game.Step(2);
        }
        game.Tap(entry.Button);
    }

    /// <summary>
    /// Compares the entry's height in the list's own coordinates with a third of the list's height.
    /// In a list 600 high, an entry counts as in view if it is less than 200 above or below the
    /// list's origin. This is stricter than being just visible, so that the tap doesn't land at the
    /// edge.
    /// </summary>
    static bool IsInView(ScrollView list, Component entry)
    {
        var window = (UIRect)list.Transform;
        return MathF.Abs(window.ToLocal(entry.Transform.Position).Y) < window.Rect.Height / 3;
    }

    /// <summary>
    /// Returns null if no entry has exactly this title, which the waits use to see entries come and
    /// go. Entries without a title text don't match.
    /// </summary>
    ShopPurchasableButton? FindEntry(string title) =>
        panel.Object.GetAllInChildren<ShopPurchasableButton>().Find(entry => entry.PurchasableTitleText?.Text == title);
}
