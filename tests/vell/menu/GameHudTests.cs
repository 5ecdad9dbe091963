/*
 * Checks how the HUD reacts to lenses, which are requests that hold until they are finished, and
 * how it leads to the shop. The constructor sets 300 coins before it creates the HUD, and the
 * tests calculate with that amount. Visibility is read right after each request, whereas counting
 * and the change of scene need simulated time.
 */
using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public sealed class GameHudTests : IDisposable
{
    readonly TestServiceScene scene = new();
    readonly GameHud hud;
    readonly Inventory inventory;

    public GameHudTests()
    {
        inventory = scene.Services.Resolve<Inventory>();
        inventory.SetCurrency(CurrencyType.BasicCurrency, 300);
        scene.Services.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single();
        hud = scene.Services.Resolve<GameHud>();
        scene.Test.Step();
    }

    public void Dispose() => scene.Dispose();

    /// <summary>
    /// Single also makes the test fail if the HUD has no display for this currency or more than
    /// one.
    /// </summary>
    int ShownCoins => hud.Object.GetAllInChildren<CurrencyDisplay>().Single(display => display.CurrencyType == CurrencyType.BasicCurrency).ShownAmount;
    /// <summary>
    /// Reads the animator's parameter and not what is drawn, so no frame has to pass between a
    /// request and its check.
    /// </summary>
    bool IsVisible => hud.Animator!.GetBool("Active");

    [Fact]
    public void The_HUD_follows_the_earliest_lens_of_the_highest_priority()
    {
        hud.RequestLens(priority: 1, isVisible: false, IsInteractable: true);
        // Both lenses have priority 1 and contradict each other. The earlier one wins, so the HUD
        // stays hidden.
        hud.RequestLens(priority: 1, isVisible: true, IsInteractable: true);
        Assert.False(IsVisible);
        var higher = hud.RequestLens(priority: 2, isVisible: true, IsInteractable: false);
        Assert.True(IsVisible);
        Assert.False(hud.FadeGroup!.Interactable);
        // Without the lens of priority 2, the first lens decides again: hidden, but interactable.
        higher.Finish();
        Assert.False(IsVisible);
        Assert.True(hud.FadeGroup.Interactable);
    }

    [Fact]
    public void The_currency_display_leaves_out_held_back_amounts_and_then_counts_to_the_total()
    {
        Assert.Equal(300, ShownCoins);
        // The lens with the higher priority decides that the display changes at once instead of counting.
        var first = hud.RequestCurrencyDisplayLens(priority: 1, subtractFromTotal: 20, CurrencyType.BasicCurrency, jumpTo: true);
        var second = hud.RequestCurrencyDisplayLens(priority: 0, subtractFromTotal: 30, CurrencyType.BasicCurrency, jumpTo: false);
        // The held back amounts of all lenses add up, whatever their priority: 300 - 20 - 30 =
        // 250.
        Assert.Equal(250, ShownCoins);

        first.Finish();
        second.Finish();
        // With both lenses gone, the display counts from 250 towards 300 and is still on its way
        // after a third of a second.
        scene.Test.RunSeconds(1 / 3d);
        Assert.InRange(ShownCoins, 251, 299);
        // The display counts down from the number that it has reached.
        inventory.SetCurrency(CurrencyType.BasicCurrency, 100);
        Assert.InRange(ShownCoins, 240, 299);
        scene.Test.RunSeconds(.75);
        Assert.Equal(100, ShownCoins);
    }

    [Fact]
    public void Tapping_a_currency_several_times_still_leads_to_the_shop_in_the_menu()
    {
        scene.Test.World.Scenes.Register(new("SceneMenu", static _ => { }));
        hud.shopPanel = new() { PanelTemplate = new("Shop") };
        // No frame passes between the taps, so the later ones arrive before the world has moved on
        // from the first.
        for (int tap = 0; tap < 3; tap++) hud.SendToShopTab("coins");
        scene.Test.RunSeconds(1);
        Assert.Equal("SceneMenu", scene.Test.World.Scenes.Active?.Name);
        // The menu will open with this tab.
        Assert.Same(hud.shopPanel, scene.Services.Resolve<PendingMenuManager>().TryConsumeFocus()?.Panel);
    }
}
