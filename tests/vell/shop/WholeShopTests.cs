using Kestra.Vantrel;
using Vell.App;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Tests.App;

namespace Vell.Tests.Shop;

/// <summary>The shop of the real game, with its real server.</summary>
public sealed class WholeShopTests : IDisposable
{
    TestGame game = null!;
    ShopPanelDive shop = null!;

    /// <summary>What the last purchase window said that there was in it.</summary>
    List<string> listedContents = [];

    IReadableInventory Inventory => game.Resolve<IReadableInventory>();
    int Gems => Inventory.GetCurrency(CurrencyType.PremiumCurrency);

    List<ShopPurchasableButton> Entries => shop.Object.GetAllInChildren<ShopPurchasableButton>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Money_brings_gems_and_gems_bring_crystals()
    {
        Open(TestGame.InMenu());
        int gems = Gems, crystals = Inventory.GetAllLoots().Count();
        const string NoAds = "Any purchase also removes the ads between battles";
        Buy("80 gems", sheet => sheet.Cancel());
        Assert.Contains(NoAds, listedContents);
        Buy("80 gems", sheet => sheet.Fail());
        ReadMessage();
        Assert.Equal(gems, Gems);
        Buy("80 gems", sheet => sheet.Buy());
        Assert.Equal(gems + 80, Gems);

        Buy("Common Crystal");
        Assert.Equal((gems + 65, crystals + 1), (Gems, Inventory.GetAllLoots().Count()));
        Buy("2,200 gems", sheet => sheet.BuyLater());
        Assert.DoesNotContain(NoAds, listedContents);
        ReadMessage();
        Assert.Equal(gems + 65, Gems);
    }

    [Fact]
    public void What_is_delivered_later_is_shown_in_the_menu()
    {
        using var device = new DeviceFolder();
        Open(TestGame.InMenu(device.Path));
        Buy("80 gems", sheet => sheet.BuyLater());
        ReadMessage();
        game.Dispose();

        game = TestGame.InMenu(device.Path);
        game.Until(() =>
        {
            // What greets the player comes first.
            if (game.World.Scenes.Find<TitleCardPanel>() is { IsFullyActive: true } title) title.CloseTitleScreen();
            if (game.World.Scenes.Find<AgeGateModal>() is { ModalFullyOpen: true } question) question.CloseModal();
            if (game.World.Scenes.Find<LiveOpsBanner>() is { InteractionGroup.Interactable: true }) game.Press(Key.Escape);
            return game.World.Scenes.Find<CoinRewardPanel>() is { IsFullyActive: true };
        });
    }

    [Fact]
    public void The_tutorial_gives_one_thing_away_before_the_shop_opens()
    {
        using var device = new DeviceFolder();
        using (var before = new TestGame(MenuScene.Name, dataFolder: device.Path))
            foreach (string step in (ReadOnlySpan<string>)["first_bout", "first_crystal", "second_bout", "third_bout"])
            {
                var stored = before.Resolve<ProfileAttributes>().SetTutorialFlag(step);
                before.Until(stored.IsResolved);
            }
        Open(TestGame.InMenu(device.Path, isLed: true));
        int gems = Gems, crystals = Inventory.GetAllLoots().Count();
        // The first tap completes the words, the second one goes on.
        for (int tap = 0; tap < 2; tap++)
        {
            game.Step(30);
            game.Tap(game.Robot.DialogueBox!);
        }
        game.Until(() => game.World.Scenes.Find<PointyFinger>() != null);
        Assert.Single(Entries);

        Buy("Common Crystal");
        Assert.Equal((gems, crystals + 1), (Gems, Inventory.GetAllLoots().Count()));
        game.Until(() => Find("80 gems") != null);
    }

    [Fact]
    public void What_an_offer_holds_can_be_looked_at_and_the_way_back_leads_to_the_offer()
    {
        Open(TestGame.InMenu());
        game.Until(() => shop.IsFullyActive() && Find("Common Crystal") != null);
        Find("Common Crystal")!.Button.Click();
        game.Until(() => game.World.Scenes.Find<ShopPurchaseModal>() is { } opened && opened.Panel.IsFullyActive());
        var window = game.World.Scenes.Find<ShopPurchaseModal>()!;
        game.Step(30);
        // With two fingers.
        for (int finger = 0; finger < 2; finger++) window.Object.GetInChildren<ShopModalListItem>()!.OnClick();
        game.Until(() => game.World.Scenes.Find<InfoPanelLoot>() is { } page && page.IsFullyActive());
        game.Step(30);
        game.Press(Key.Escape);
        game.Until(() => window.Panel.IsFullyActive());
        game.Step(30);
        Assert.False(shop.IsFullyActive());
        Assert.IsNotType<InfoPanelLoot>(game.Resolve<PanelNavigationController>().CurrentPanel);
        game.Press(Key.Escape);
        game.Until(shop.IsFullyActive);
    }

    [Fact]
    public void A_sale_shows_both_prices_and_until_when()
    {
        Open(TestGame.InMenu(launch: config => config.TimeOverrideUTC = new(2030, 7, 6, 12, 0, 0, DateTimeKind.Utc)));
        ShopPurchasableButton? jar = null;
        game.Until(() => (jar = Entries.Find(static entry => entry.PurchasablePriceText?.Text == "<color=#888888><s>$4.99</s></color> $3.49")) != null);
        Assert.StartsWith("35:", jar!.FeaturedLabel!.Text);
    }

    [Fact]
    public void The_plus_beside_a_currency_leads_to_what_brings_more_of_it()
    {
        game = TestGame.InMenu();
        game.Tap(game.Resolve<GameHud>().HardCurrencyAnimator);
        game.Until(() => (shop = game.World.Scenes.Find<ShopPanelDive>()!) != null && Find("80 gems") != null);
        game.Step(60);
        var window = (UIRect)shop.GetInChildren<ScrollView>()!.Transform;
        Assert.InRange(HeightOf("80 gems"), window.Rect.Y, window.Rect.Top);
        // What lies above isn't in sight.
        Assert.True(HeightOf("Common Crystal") > window.Rect.Top);

        float HeightOf(string title) => window.ToLocal(Find(title)!.Transform.Position).Y;
    }

    [Fact]
    public void Nobody_buys_a_hero_again_without_being_told()
    {
        Open(TestGame.InMenu());
        const string Told = "You already have Toby Quark.";
        Assert.NotEqual(Told, Read("The Inventors"));
        var request = game.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        request.AddCurrencyDelta(CurrencyType.PremiumCurrency, 100);
        request.AddItem(new ProfileRequestItemAddCharacter("toby", "toby", 2, 1));
        game.Until(game.Resolve<ProfileInterface>().SendCustomRequest(request).IsResolved);
        Assert.Equal(Told, Read("The Inventors"));

        string Read(string title)
        {
            var window = OpenWindow(title);
            game.Step(30);
            game.Press(Key.Escape);
            game.Until(() => shop.IsFullyActive() && !window.Object.IsActive);
            return window.hintText.Text;
        }
    }

    /// <summary>Who got nothing for a payment is told why.</summary>
    void ReadMessage()
    {
        MessageModal? message = null;
        game.Until(() => (message = game.World.Scenes.Find<MessageModal>()) is { IsActiveAndEnabled: true });
        game.Step(30);
        game.Press(Key.Escape);
        game.Until(() => !message!.IsActiveAndEnabled);
    }

    void Open(TestGame opened)
    {
        game = opened;
        shop = game.Resolve<ShopPanelDive.Factory>().Create(new(() => { }, null));
        shop.SetActive(true);
    }

    /// <summary>Through the purchase window and whatever follows, back to the shop.</summary>
    void Buy(string title, Action<StoreSheet>? pay = null)
    {
        var window = OpenWindow(title);
        listedContents = window.Object.GetAllInChildren<ShopModalListItem>().ConvertAll(static row => row.nameText.Text);
        var price = window.Object.GetInChildren<ConfirmableCurrencyPurchaseButton>()!;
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

    ShopPurchaseModal OpenWindow(string title)
    {
        game.Until(() => shop.IsFullyActive() && Find(title) != null);
        Find(title)!.Button.Click();
        ShopPurchaseModal? window = null;
        game.Until(() => (window = game.World.Scenes.Find<ShopPurchaseModal>()) is { } open && open.Panel.IsFullyActive());
        return window!;
    }

    ShopPurchasableButton? Find(string title) => Entries.Find(entry => entry.PurchasableTitleText?.Text == title);
}
