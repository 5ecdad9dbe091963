using Kestra.Vantrel;
using Vell.App;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Tests.App;

namespace Vell.Tests.Shop;

/// <summary>Tests the shop in the whole game, with a real server.</summary>
public sealed class WholeShopTests : IDisposable
{
    TestGame game = null!;
    ShopPanelDive shop = null!;

    /// <summary>The contents that the last purchase window listed.</summary>
    List<string> listedContents = [];

    IReadableInventory Inventory => game.Resolve<IReadableInventory>();
    int Gems => Inventory.GetCurrency(CurrencyType.PremiumCurrency);

    List<ShopPurchasableButton> Entries => shop.Object.GetAllInChildren<ShopPurchasableButton>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Gems_are_delivered_only_after_a_successful_payment_and_can_buy_a_crystal()
    {
        const int CrystalPrice = 15;
        OpenShop(TestGame.InMenu());
        int gems = Gems, crystals = Inventory.GetAllLoots().Count();
        const string NoAds = "Any purchase also removes the ads between battles";
        Buy("80 gems", sheet => sheet.Cancel());
        Assert.Contains(NoAds, listedContents);
        Buy("80 gems", sheet => sheet.Fail());
        CloseMessage();
        Assert.Equal(gems, Gems);
        Buy("80 gems", sheet => sheet.Buy());
        Assert.Equal(gems + 80, Gems);

        Buy("Common Crystal");
        Assert.Equal((gems + 80 - CrystalPrice, crystals + 1), (Gems, Inventory.GetAllLoots().Count()));
        // The first purchase has already removed the ads.
        Buy("2,200 gems", sheet => sheet.PayNowDeliverLater());
        Assert.DoesNotContain(NoAds, listedContents);
        CloseMessage();
        Assert.Equal(gems + 80 - CrystalPrice, Gems);
    }

    [Fact]
    public void A_purchase_that_is_delivered_later_is_shown_in_the_menu_at_the_next_start()
    {
        using var device = new DeviceFolder();
        OpenShop(TestGame.InMenu(device.Path));
        Buy("80 gems", sheet => sheet.PayNowDeliverLater());
        CloseMessage();
        game.Dispose();

        game = TestGame.InMenu(device.Path);
        game.Until(() =>
        {
            // Closes the windows that greet the player first.
            if (game.World.Scenes.Find<TitleCardPanel>() is { IsFullyActive: true } title) title.CloseTitleScreen();
            if (game.World.Scenes.Find<AgeGateModal>() is { ModalFullyOpen: true } question) question.CloseModal();
            if (game.World.Scenes.Find<LiveOpsBanner>() is { InteractionGroup.Interactable: true }) game.Press(Key.Escape);
            return game.World.Scenes.Find<CoinRewardPanel>() is { IsFullyActive: true };
        });
    }

    [Fact]
    public void The_tutorial_gives_one_free_crystal_before_the_rest_of_the_shop_opens()
    {
        // The first game only stores which lessons are over. The second one starts as for real players, and therefore has the tutorial.
        using var device = new DeviceFolder();
        using (var tutorialGame = new TestGame(MenuScene.Name, dataFolder: device.Path))
            foreach (string step in (ReadOnlySpan<string>)["first_bout", "first_crystal", "second_bout", "third_bout"])
            {
                var request = tutorialGame.Resolve<ProfileAttributes>().SetTutorialFlag(step);
                tutorialGame.Until(request.IsResolved);
            }
        OpenShop(TestGame.InMenu(device.Path, hasTutorial: true));
        int gems = Gems, crystals = Inventory.GetAllLoots().Count();
        // The first tap completes the text, the second one continues.
        for (int tap = 0; tap < 2; tap++)
        {
            game.Step(30);
            game.Tap(game.Robot.DialogueBox!);
        }
        game.Until(() => game.World.Scenes.Find<PointyFinger>() != null);
        Assert.Single(Entries);

        Buy("Common Crystal");
        Assert.Equal((gems, crystals + 1), (Gems, Inventory.GetAllLoots().Count()));
        game.Until(() => FindEntry("80 gems") != null);
    }

    [Fact]
    public void Going_back_from_a_crystals_page_leads_to_its_purchase_window_and_then_to_the_shop()
    {
        OpenShop(TestGame.InMenu());
        game.Until(() => shop.IsFullyActive() && FindEntry("Common Crystal") != null);
        FindEntry("Common Crystal")!.Button.Click();
        game.Until(() => game.World.Scenes.Find<ShopPurchaseModal>() is { } modal && modal.Panel.IsFullyActive());
        var window = game.World.Scenes.Find<ShopPurchaseModal>()!;
        game.Step(30);
        // Two taps at once, as with two fingers, must open only one page.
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
    public void A_shop_entry_on_sale_shows_both_prices_and_the_time_left()
    {
        OpenShop(TestGame.InMenu(launch: config => config.TimeOverrideUTC = new(2030, 7, 6, 12, 0, 0, DateTimeKind.Utc)));
        ShopPurchasableButton? jar = null;
        game.Until(() => (jar = Entries.Find(static entry => entry.PurchasablePriceText?.Text == "<color=#888888><s>$4.99</s></color> $3.49")) != null);
        // The sale ends at midnight after 7 July, in a little less than 36 hours.
        Assert.StartsWith("35:", jar!.FeaturedLabel!.Text);
    }

    [Fact]
    public void The_plus_beside_the_gems_opens_the_shop_at_the_offers_for_gems()
    {
        game = TestGame.InMenu();
        // The display of the gems, which contains the plus.
        game.Tap(game.Resolve<GameHud>().HardCurrencyAnimator);
        game.Until(() => (shop = game.World.Scenes.Find<ShopPanelDive>()!) != null && FindEntry("80 gems") != null);
        game.Step(60);
        var window = (UIRect)shop.GetInChildren<ScrollView>()!.Transform;
        Assert.InRange(HeightOf("80 gems"), window.Rect.Y, window.Rect.Top);
        // Offers above these are scrolled out of view.
        Assert.True(HeightOf("Common Crystal") > window.Rect.Top);

        float HeightOf(string title) => window.ToLocal(FindEntry(title)!.Transform.Position).Y;
    }

    [Fact]
    public void The_purchase_window_says_so_if_the_player_already_has_the_offered_hero()
    {
        OpenShop(TestGame.InMenu());
        const string Hint = "You already have Toby Quark.";
        Assert.NotEqual(Hint, ReadHint("The Inventors"));
        var request = game.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        // With too few gems for the offer, the window would say that instead.
        request.AddCurrencyDelta(CurrencyType.PremiumCurrency, 100);
        request.AddItem(new ProfileRequestItemAddCharacter("toby", "toby", tier: 2, level: 1));
        game.Until(game.Resolve<ProfileInterface>().SendCustomRequest(request).IsResolved);
        Assert.Equal(Hint, ReadHint("The Inventors"));

        string ReadHint(string title)
        {
            var window = OpenWindow(title);
            game.Step(30);
            game.Press(Key.Escape);
            game.Until(() => shop.IsFullyActive() && !window.Object.IsActive);
            return window.hintText.Text;
        }
    }

    /// <summary>Waits for the message that says why a payment has brought nothing, and closes it.</summary>
    void CloseMessage()
    {
        MessageModal? message = null;
        game.Until(() => (message = game.World.Scenes.Find<MessageModal>()) is { IsActiveAndEnabled: true });
        game.Step(30);
        game.Press(Key.Escape);
        game.Until(() => !message!.IsActiveAndEnabled);
    }

    void OpenShop(TestGame openedGame)
    {
        game = openedGame;
        shop = game.Resolve<ShopPanelDive.Factory>().Create(new(GoBack: () => { }, EntranceConfiguration: null));
        shop.SetActive(true);
    }

    /// <summary>Buys an offer in its purchase window, and lets the robot play until the shop is shown again.</summary>
    /// <param name="pay">What the player taps in the store's payment window. Null for offers that aren't paid for with money.</param>
    void Buy(string title, Action<StoreSheet>? pay = null)
    {
        var window = OpenWindow(title);
        listedContents = window.Object.GetAllInChildren<ShopModalListItem>().ConvertAll(static row => row.nameText.Text);
        var priceButton = window.Object.GetInChildren<ConfirmableCurrencyPurchaseButton>()!;
        game.Step(5);
        game.Tap(priceButton.Button);
        game.Step(30);
        game.Tap(priceButton.Button);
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
        game.Until(() => shop.IsFullyActive() && FindEntry(title) != null);
        FindEntry(title)!.Button.Click();
        ShopPurchaseModal? window = null;
        game.Until(() => (window = game.World.Scenes.Find<ShopPurchaseModal>()) is { } open && open.Panel.IsFullyActive());
        return window!;
    }

    ShopPurchasableButton? FindEntry(string title) => Entries.Find(entry => entry.PurchasableTitleText?.Text == title);
}
