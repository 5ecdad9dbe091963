using Kestra.Vantrel;
using Vell.App;
using Vell.Game.Menu;
using Vell.Game.Shop;
using Vell.Tests.App;

namespace Vell.Tests.Shop;

/// <summary>The shop of the real game, with its real server.</summary>
public sealed class WholeShopTests : IDisposable
{
    readonly TestGame game = new(MenuScene.Name);
    readonly ShopPanelDive shop;

    public WholeShopTests()
    {
        game.Until(() => game.Resolve<PanelNavigationController>().AtRoot && game.World.Scenes.Find<LoadingPanel>()!.IsOffscreen);
        shop = game.Resolve<ShopPanelDive.Factory>().Create(new(() => { }, null));
        shop.SetActive(true);
        game.Until(() => Find("Common Crystal") != null);
    }

    IReadableInventory Inventory => game.Resolve<IReadableInventory>();
    int Gems => Inventory.GetCurrency(CurrencyType.PremiumCurrency);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Money_brings_gems_and_gems_bring_crystals()
    {
        int gems = Gems, crystals = Inventory.GetAllLoots().Count();
        Buy("80 gems", sheet => sheet.Cancel());
        Buy("80 gems", sheet => sheet.Fail());
        Assert.Equal(gems, Gems);
        Buy("80 gems", sheet => sheet.Buy());
        Assert.Equal(gems + 80, Gems);

        Buy("Common Crystal");
        Assert.Equal((gems + 65, crystals + 1), (Gems, Inventory.GetAllLoots().Count()));
        Buy("2200 gems", sheet => sheet.BuyLater());
        Assert.Equal(gems + 65, Gems);
    }

    /// <summary>Through the purchase window and whatever follows, back to the shop.</summary>
    void Buy(string title, Action<StoreSheet>? pay = null)
    {
        game.Until(() => shop.IsFullyActive() && Find(title) != null);
        Find(title)!.Button.Click();
        ShopPurchaseModal? window = null;
        game.Until(() => (window = game.World.Scenes.Find<ShopPurchaseModal>()) is { } open && open.Panel.IsFullyActive());
        var price = window!.Object.GetInChildren<ConfirmableCurrencyPurchaseButton>()!;
        game.Step(5);
        game.Tap(price.Button);
        game.Step(30);
        game.Tap(price.Button);
        if (pay != null)
        {
            game.Until(() => game.World.Scenes.Find<StoreSheet>() is { ModalFullyOpen: true });
            pay(game.World.Scenes.Find<StoreSheet>()!);
        }
        game.Robot.IsPlaying = true;
        game.Until(() => shop.IsFullyActive() && !window.Object.IsActive);
        game.Robot.IsPlaying = false;
    }

    ShopPurchasableButton? Find(string title) =>
        game.World.Scenes.Find<ShopPanelFlow>()!.Object.GetAllInChildren<ShopPurchasableButton>().Find(entry => entry.PurchasableTitleText?.Text == title);
}
