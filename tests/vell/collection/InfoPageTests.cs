/*
 * Opens info pages for a player on a test server and checks what they show, sell and charge. The
 * constructor builds a screen and the player's services for each test; Open then wraps an
 * inventory item, creates its page and waits until it is fully active. Purchases go through Buy or
 * direct clicks on a confirmable button, after which Until steps frames until the inventory or the
 * page has changed. Balances, prices and labels are recorded before a purchase, and some tests
 * step further frames after it to expose a second charge.
 */
using System.Runtime.CompilerServices;
using Kestra.Vantrel.Util.Promise;
using Vell.App.Debug;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Game.Shop;
using Vell.Server.Testing;

namespace Vell.Tests.Collection;

/// <summary>Tests the info pages of aliens, heroes and crystals, for a player on a real server.</summary>
public sealed class InfoPageTests : IDisposable
{
    readonly TestScreen screen = new(new MatchGameTouchInputModule());
    readonly Container services;
    readonly Inventory inventory;

    public InfoPageTests()
    {
        var sceneServices = screen.Test.Scene.Container;
        sceneServices.Bind<ServerAddress>().ToInstance(TestServer.Shared.Address);
        GalleryServices.Install(sceneServices);
        services = CollectionFixture.CreateServices(Wait(sceneServices.Resolve<GalleryPlayer>().GetServices()).Result.CreateSubContainer(RewardStage.Install));
        inventory = services.Resolve<Inventory>();
    }

    public void Dispose() => screen.Dispose();

    int Gems => inventory.GetCurrency(CurrencyType.PremiumCurrency);

    T Wait<T>(T promise) where T : IPromise
    {
        Until(() => !promise.IsPending());
        return promise;
    }

    /// <summary>
    /// Checks before stepping, so a condition that already holds costs no frame, and fails after
    /// 3600 frames, quoting the condition's source text.
    /// </summary>
    void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string? text = null)
    {
        for (int frame = 0; !condition(); frame++)
        {
            Assert.True(frame < 60 * 60, $"Not true within a minute: {text}");
            screen.Step();
        }
    }

    /// <summary>Opens the info page of an item.</summary>
    DepthPanel Open(string instanceID)
    {
        // The callback needs the panel that the call is only about to return. It captures the
        // variable, not its value, so by the time it closes the panel the assignment has happened.
        DepthPanel panel = null!;
        var element = services.Resolve<InventoryUI>().GetWrappedItem(instanceID)!.Data;
        panel = (DepthPanel)services.Resolve<SelectableElementAssetService>().CreateInfoPanel(element, () => panel.SetActive(false))!;
        panel.SetActive(true);
        Until(panel.IsFullyActive);
        return panel;
    }

    /// <summary>
    /// Puts the crystal straight into the inventory without a request to the server, which is
    /// enough for tests that only look at its page and buy nothing.
    /// </summary>
    void AddCommonCrystal(string instanceID)
    {
        services.Resolve<InventoryLootBoxCreator>().CreateLootBoxInstance(
            out var crystal, "crystal_common", instanceID, readyToOpen: false, startUnlockDate: null, timerReducedBySeconds: 0);
        inventory.AddLoot(crystal!, isNew: true);
    }

    /// <summary>Confirms a purchase with more taps than it needs, like an impatient player.</summary>
    void Buy(UIRect buttonArea)
    {
        var button = buttonArea.Object.GetInChildren<ConfirmableCurrencyPurchaseButton>()!;
        // The first click only asks for confirmation. After a pause, five clicks come without a
        // frame between them: one is enough to confirm, and callers check that the price was
        // charged just once.
        button.ClickButton();
        screen.Step(50);
        Assert.True(button.IsVisualizingConfirm.Current);
        for (int i = 0; i < 5; i++) button.ClickButton();
    }

    [Fact]
    public void The_mouse_wheel_interrupts_the_hint_that_the_list_of_abilities_can_be_scrolled()
    {
        var list = ((InfoPanelAlien)Open(inventory.GetAllAliens()[0].ItemInformation.InstanceID)).ContentScrollView!;
        // The page accepts input one frame after it has appeared.
        screen.Step(2);
        // This position counts Y upwards from the bottom, while the scroll call takes it from the
        // top, so the height minus Y is passed: at a height of 1920, 700 becomes 1220.
        var middle = Camera.Main!.WorldToScreen(list.Transform.Position);
        // Reaches the end of the list at once.
        screen.Scroll(middle.X, screen.World.Screen.Height - middle.Y, notches: -3);
        // Gives the hint time to move the list if it were still running. Position 0 is the end of
        // the list, where the wheel has left it.
        screen.Step(120);
        Assert.Equal(0, list.VerticalPosition, .01f);
    }

    [Fact]
    public void Repeated_taps_buy_a_single_level_and_the_page_then_shows_the_announced_stats()
    {
        var alien = inventory.GetAllAliens()[0];
        var page = (InfoPanelAlien)Open(alien.ItemInformation.InstanceID);
        int gems = Gems, price = services.Resolve<GameConstantsScriptable>().EconomyScriptable.GetLevelUpgradeCost(alien.Progress.Level.Current, CurrencyType.PremiumCurrency);
        var oldStats = page.stats.ConvertAll(static stat => int.Parse(stat.value.Text));
        // An empty gain counts as 0, since int.Parse throws on empty text. A leading plus sign is
        // accepted.
        var gains = page.stats.ConvertAll(static stat => stat.gain!.Text.Length > 0 ? int.Parse(stat.gain.Text) : 0);
        // Without a real gain, the comparison after the purchase would also pass if the stats
        // stayed the same.
        Assert.Contains(gains, static gain => gain > 0);
        var nextLevelLabel = page.levelUpViewInfoArea.Object.GetInChildren<SelectionButtonInfoAlien>()!.levelText;
        Assert.Equal("2", nextLevelLabel.Text);

        Buy(page.LevelUpButtonArea);
        Until(() => alien.Progress.Level.Current == 2);
        // Leaves time for a second level to arrive if the surplus taps had bought one.
        screen.Step(240);
        Assert.Equal(2, alien.Progress.Level.Current);
        Assert.Equal(gems - price, Gems);
        // Pairs values with gains in order: 120 with a gain of 8 must now read 128.
        Assert.Equal(oldStats.Zip(gains, static (value, gain) => value + gain), page.stats.Select(static stat => int.Parse(stat.value.Text)));
        Assert.Contains("2", page.LevelText.Text);
        Assert.Equal("3", nextLevelLabel.Text);
    }

    [Fact]
    public void A_locked_ability_shows_its_description_and_how_many_stars_it_needs()
    {
        var lockedAbility = Open(inventory.GetAllAliens()[0].ItemInformation.InstanceID).Object.GetAllInChildren<InfoPanelAlienAbilityComp>()[^1];
        Assert.Equal("Everything at once, and very hot.", lockedAbility.descriptionText.Text);
        Assert.EndsWith("Needs Rhamok with 3 stars", lockedAbility.lockedText.Text);
    }

    [Fact]
    public void Tapping_on_after_buying_a_level_with_coins_does_not_spend_gems()
    {
        var alien = inventory.GetAllAliens()[0];
        var request = services.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        // With enough experience, the next level costs coins instead of gems.
        request.AddCurrencyDelta(CurrencyType.BasicCurrency, 1000);
        request.AddItem(new ProfileRequestItemAddAlienXP(alien.ItemInformation.InstanceID, 100));
        Wait(services.Resolve<ProfileInterface>().SendCustomRequest(request));
        var button = ((InfoPanelAlien)Open(alien.ItemInformation.InstanceID)).LevelUpButtonArea.Object.GetInChildren<ConfirmableCurrencyPurchaseButton>()!;
        int gems = Gems;
        // Two taps are enough to buy level 2 with coins. The others follow at intervals of 48
        // frames, and none of them may buy the next level, which would cost gems.
        for (int tap = 0; tap < 12; tap++)
        {
            button.ClickButton();
            screen.Step(48);
        }
        Assert.Equal(2, alien.Progress.Level.Current);
        Assert.Equal(gems, Gems);
        // After a short rest, taps count for the next level, which costs gems.
        screen.Step(20);
        // The last tap is now 68 frames back, 48 plus 20. The balance is checked before each tap,
        // which shows that the first one only asks and doesn't pay yet.
        for (int tap = 0; tap < 2; tap++)
        {
            Assert.Equal(gems, Gems);
            button.ClickButton();
            screen.Step(48);
        }
        Until(() => Gems < gems);
    }

    [Fact]
    public void Selling_an_alien_needs_a_confirmation_and_the_last_one_cannot_be_sold()
    {
        var alien = inventory.GetAllAliens()[^1].ItemInformation.InstanceID;
        var page = (InfoPanelAlien)Open(alien);
        int gems = Gems;
        // The list has to be notified once, after the sale and before the page closes.
        var notifications = new List<(bool IsSold, bool IsPageOpen)>();
        // Records both states at the moment of the call, because the page is already closed when
        // the test looks at the list.
        page.OnSelectionListModification += () => notifications.Add((inventory.GetAlien(alien) == null, page.IsFullyActive()));
        Assert.False(page.dismissConfirmButtonArea.Object.IsActive);
        page.dismissPanelButton.Click();
        Until(() => page.dismissConfirmButtonArea.Object.IsActive);
        screen.Step();
        Buy(page.dismissConfirmButtonArea);
        Until(() => !page.Object.IsActiveInHierarchy);
        // A single entry proves that there was one notification despite the surplus clicks, and
        // its values prove the order.
        Assert.Equal([(IsSold: true, IsPageOpen: true)], notifications);
        // The alien had one star.
        Assert.Equal(gems + services.Resolve<GameConstantsScriptable>().EconomyScriptable.DismissalTorkPremiumCurrencyPerStarTier, Gems);

        // Single also checks that the player had two aliens at the start and now has one.
        page = (InfoPanelAlien)Open(Assert.Single(inventory.GetAllAliens()).ItemInformation.InstanceID);
        Assert.False(page.dismissPanelButton.Object.IsActive);
    }

    [Fact]
    public void The_last_hero_cannot_be_dismissed_and_each_attempt_to_improve_a_boost_costs_its_price()
    {
        var hero = inventory.GetAllCharacters()[0];
        var page = (InfoPanelCharacter)Open(hero.ItemInformation.InstanceID);
        Assert.False(page.dismissPanelButton.Object.IsActive);

        var cost = services.Resolve<BoostImprovementRequester>().GetCostToImprove(hero.ItemInformation.InstanceID, boostIndex: 0)!.Value.Cost;
        var request = services.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        request.AddCurrencyDelta(CurrencyType.PremiumCurrency, (int)cost.Amount);
        Wait(services.Resolve<ProfileInterface>().SendCustomRequest(request));
        int gems = Gems;
        Buy(page.BoostViewTemplate.UnlockButtonParent);
        Until(() => Gems < gems);
        Until(() => page.BoostViewTemplate.outcomeText.Object.IsActive);
        Assert.Equal(gems - (int)cost.Amount, Gems);
        // The attempt may fail. Then the boost has no level yet.
        Assert.Equal(hero.Progress.BoostSlots[0].Current > 0, page.BoostViewTemplate.LevelLabel.Text.Length > 0);

        // Testers have a button that raises the hero's level.
        page.Object.GetInChildren<InfoPanelCharacterDebugFunctions>()!.OnPressLevelCharacterUp();
        Until(() => page.LevelText.Text.Contains('2'));
    }

    /// <summary>
    /// The second row has no path, so the page has to show the usual figure with a zoom of 1,
    /// although SpriteZoom is 1.5 in both rows.
    /// </summary>
    [Theory]
    [InlineData("Resources/fighters/drosk", "fighters/drosk", 1.5f)]
    [InlineData("", "fighters/vell", 1)]
    public void The_info_page_shows_a_heros_secondary_figure_with_its_zoom_if_there_is_one(string secondaryFigure, string expectedFigure, float expectedZoom)
    {
        var hero = inventory.GetAllCharacters()[0];
        ((CharacterBaseScriptable)hero.Representation.CharacterBase)._highResUIAssetSecondary = new() { SpriteWeakAsset = new(secondaryFigure), SpriteZoom = 1.5f };
        var figure = Open(hero.ItemInformation.InstanceID).Object.GetInChildren<FillableSlotAvatarSkeleton>()!;
        Until(() => figure.FullyLoaded);
        Assert.Equal(expectedFigure, figure.SkeletonImage!.Data!.Name);
        Assert.Equal(expectedZoom, figure.SkeletonSpecificTransformHandle.LocalScale.X);
    }

    [Fact]
    public void Opening_an_info_page_a_hundred_times_leaves_no_more_objects_than_opening_it_once()
    {
        AddCommonCrystal("box");
        string[] items = [inventory.GetAllAliens()[0].ItemInformation.InstanceID, inventory.GetAllCharacters()[0].ItemInformation.InstanceID, "box"];
        foreach (string item in items)
        {
            // The first opening comes before the count, so that objects created once and kept for
            // reuse are part of the baseline. The loop starts at 1 and adds 99 openings, which
            // makes 100.
            OpenAndClose(item);
            int objectsBefore = CountObjects();
            for (int i = 1; i < 100; i++) OpenAndClose(item);
            Assert.Equal(objectsBefore, CountObjects());
        }

        void OpenAndClose(string instanceID)
        {
            var page = Open(instanceID);
            screen.Test.World.Scenes.Find<BackButton>(includeInactive: false)!.Button.Click();
            Until(() => !page.Object.IsActiveInHierarchy);
            screen.Step(30);
        }

        // Each object has one transform. Inactive ones are included, so pages that are only hidden
        // count as well.
        int CountObjects() => screen.Test.Scene.Roots.Sum(static root => root.GetAllInChildren<Transform>(includeInactive: true).Count);
    }

    [Fact]
    public void The_info_page_of_a_crystal_shows_its_chances_and_all_possible_contents_in_turn()
    {
        AddCommonCrystal("box");
        var page = (InfoPanelLoot)Open("box");
        // This crystal contains only two star tiers, so the third place is empty.
        Assert.Equal(["7%", "93%", ""], page.allChanceComps.Select(static chance => chance.percentText.Text));
        // The page shows four rewards, and after a few seconds the next four.
        screen.Step(80);
        string[] firstRewards = GetVisibleRewards();
        Assert.Equal(4, firstRewards.Distinct().Count());
        // 360 frames are six seconds at 60 per second. The first names were copied into an array,
        // so they stay the same when the page changes its pictures.
        screen.Step(360);
        Assert.Empty(firstRewards.Intersect(GetVisibleRewards()));

        string[] GetVisibleRewards() => [.. page.rewardFeatures.Select(static feature => feature.Object.GetInChildren<FillableSlotAvatarSprite>()!.spriteImage.Sprite!.Name)];
    }
}
