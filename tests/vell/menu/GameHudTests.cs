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

    int Shown => hud.Object.GetAllInChildren<CurrencyDisplay>().Single(display => display.CurrencyType == CurrencyType.BasicCurrency).ShownAmount;
    bool IsVisible => hud.Animator!.GetBool("Active");

    [Fact]
    public void The_HUD_follows_the_earliest_lens_of_the_highest_priority()
    {
        hud.RequestLens(1, isVisible: false, IsInteractable: true);
        hud.RequestLens(1, isVisible: true, IsInteractable: true);
        Assert.False(IsVisible);
        var higher = hud.RequestLens(2, isVisible: true, IsInteractable: false);
        Assert.Equal((true, false), (IsVisible, hud.FadeGroup!.Interactable));
        higher.Finish();
        Assert.Equal((false, true), (IsVisible, hud.FadeGroup.Interactable));
    }

    [Fact]
    public void The_currency_display_leaves_out_held_back_amounts_and_then_counts_to_the_total()
    {
        Assert.Equal(300, Shown);
        var first = hud.RequestCurrencyDisplayLens(1, 20, CurrencyType.BasicCurrency, jumpTo: true);
        var second = hud.RequestCurrencyDisplayLens(0, 30, CurrencyType.BasicCurrency, jumpTo: false);
        Assert.Equal(250, Shown);

        first.Finish();
        second.Finish();
        scene.Test.RunSeconds(1 / 3d);
        Assert.InRange(Shown, 251, 299);
        inventory.SetCurrency(CurrencyType.BasicCurrency, 100);
        Assert.InRange(Shown, 240, 299);
        scene.Test.RunSeconds(.75);
        Assert.Equal(100, Shown);
    }

    [Fact]
    public void Tapping_the_way_to_the_shop_several_times_still_leads_to_the_shop_in_the_menu()
    {
        scene.Test.World.Scenes.Register(new("SceneMenu", static _ => { }));
        hud.shopPanel = new() { PanelTemplate = new("Shop") };
        for (int tap = 0; tap < 3; tap++) hud.SendToShopTab("coins");
        scene.Test.RunSeconds(1);
        Assert.Equal("SceneMenu", scene.Test.World.Scenes.Active?.Name);
        Assert.Same(hud.shopPanel, scene.Services.Resolve<PendingMenuManager>().TryConsumeFocus()?.Panel);
    }
}
