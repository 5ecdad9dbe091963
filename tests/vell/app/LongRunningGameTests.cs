using Kestra.Vantrel.IAP;
using Vell.App;
using Vell.App.Debug;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.Shop;
using Vell.Game.WorldMap;
using Vell.Server.Testing;

namespace Vell.Tests.App;

/// <summary>
/// Games that stay open for hours or over midnight. They must end up with the same content as a game that has just been started. All clocks
/// start at noon.
/// </summary>
public sealed class LongRunningGameTests : IDisposable
{
    readonly TestServer server = new();
    readonly DeviceFolder deviceFolder = new();

    public void Dispose()
    {
        server.Dispose();
        deviceFolder.Dispose();
    }

    [Fact]
    public void A_menu_left_open_overnight_offers_the_same_content_as_a_freshly_started_game()
    {
        // Starts on the last day of a month, so that monthly content changes, too.
        server.Clock.Advance(TimeSpan.FromDays(30));
        string[] oldContent, newContent;
        using (var oldGame = TestGame.InMenu(deviceFolder.Path, server.Address))
        {
            oldContent = Describe(oldGame);
            WaitUntilMorning(oldGame);
            oldGame.Press(Key.Space);
            oldGame.UntilMenu();
            newContent = Describe(oldGame);
        }
        using var newGame = TestGame.InMenu(deviceFolder.Path, server.Address);

        Assert.Equal(Describe(newGame), newContent);
        Assert.NotEqual(oldContent, newContent);
    }

    [Fact]
    public void After_a_night_on_the_map_the_menu_offers_the_content_of_the_new_day()
    {
        using var game = TestGame.InMenu(deviceFolder.Path, server.Address);
        Open(MapScene.Name);
        WaitUntilMorning(game);
        game.Press(Key.Space);
        // The map itself stays open.
        game.Step(90);
        Open(MenuScene.Name);
        game.Until(() => game.World.Scenes.Find(MenuScene.Name) is { HasServices: true } menu && menu.Container.Resolve<LiveContentDay>().Date == server.Clock.GetUtcNow().Date);
        game.UntilMenu();

        void Open(string scene)
        {
            game.World.Scenes.Active!.Container.Resolve<AsyncLoadManager>().TryLoadSceneAsync(scene);
            game.Until(() => game.World.Scenes.Active?.Name == scene && game.World.Scenes.Find<LoadingPanel>()!.IsOffscreen);
        }
    }

    [Fact]
    public void A_game_that_loaded_its_content_just_before_midnight_reloads_it_for_the_new_day()
    {
        var noonToMidnight = TimeSpan.FromHours(12);
        server.Clock.Advance(noonToMidnight - TimeSpan.FromSeconds(2));
        using var game = new TestGame(MenuScene.Name, dataFolder: deviceFolder.Path, server: server.Address, waitsForScene: false);
        game.Until(() => game.World.Scenes.Find(LiveOpsScene.Name) != null);
        // One long frame of five seconds, during which the day ends.
        game.World.Frame(5);
        game.UntilMenu();
        var menu = game.World.Scenes.Active;
        // The game reloads only if nobody has used it for more than an hour.
        Wait(game, minutes: 120);
        game.Press(Key.Space);
        game.UntilMenu();
        Assert.NotSame(menu, game.World.Scenes.Active);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void The_first_touch_or_key_after_midnight_reloads_the_menu_and_triggers_nothing_else(bool isTouch, bool asksToLeave)
    {
        using var game = TestGame.InMenu(deviceFolder.Path, server.Address);
        var (menu, navigation, leaveModal) = (game.World.Scenes.Active, game.Resolve<PanelNavigationController>(), game.Resolve<LeaveGameModal>());
        var tab = navigation.CurrentPanel;
        if (asksToLeave) leaveModal.OpenModal();
        WaitUntilMorning(game);
        Assert.Same(menu, game.World.Scenes.Active);

        var lastTabButton = Robot.PixelOrDefault(navigation.NavOverlay.GetTrayButtonTransform(navigation.Tabs[^1])!);
        if (isTouch)
        {
            game.Fingers.Down(lastTabButton);
            game.Fingers.Up(lastTabButton);
        }
        else game.Press(Key.Escape);
        game.Until(() =>
        {
            // The old menu is destroyed when the game reloads.
            if (!navigation.IsAlive()) return true;
            Assert.Same(tab, navigation.CurrentPanel);
            Assert.Equal(asksToLeave, leaveModal.ModalFullyOpen);
            Assert.Equal(!asksToLeave, leaveModal.ModalFullyClosed.Current);
            return false;
        }, seconds: 10);
    }

    [Fact]
    public void A_menu_left_idle_over_midnight_does_not_cost_another_device_of_the_player_its_win()
    {
        const string Password = "long enough";
        using var idleGame = TestGame.InMenu(deviceFolder.Path, server.Address);
        var passwordChange = idleGame.Resolve<IUserProfileLinker>().ChangePassword(Password);
        idleGame.Until(passwordChange.IsResolved);
        string player = idleGame.Resolve<PlayerSessionInitResult>().UserID!;
        using var device = new DeviceFolder();
        using (var linkingGame = TestGame.InMenu(device.Path, server.Address))
            linkingGame.Until(linkingGame.Resolve<IUserProfileLinker>().LinkToExistingAccount(player, Password).IsResolved);
        using var fightingGame = new TestGame(dataFolder: device.Path, server: server.Address);
        var inventory = fightingGame.Resolve<Inventory>();
        int coinsBefore = inventory.GetCurrency(CurrencyType.BasicCurrency);

        // Until one o'clock in the morning. If the idle game reloaded by itself at midnight, this would end the other device's session.
        Wait(idleGame, minutes: 780);
        fightingGame.Step();
        fightingGame.FightUntilDefeatOf(loser: Side.Right);

        fightingGame.Until(() => inventory.GetCurrency(CurrencyType.BasicCurrency) > coinsBefore);
    }

    [Fact]
    public void Tournaments_follow_the_date_of_the_server_and_not_the_clock_of_the_device()
    {
        // It is 11 January on the server, but still the 1st on the device. Two tournaments take place on the 11th, which end on the 14th and 21st.
        server.Clock.Advance(TimeSpan.FromDays(10));
        using var game = TestGame.InMenu(deviceFolder.Path, server.Address);
        Assert.Equal([14, 21], game.Resolve<VellGalaxyMapDatabase>().LiveGalaxies.Select(static galaxy => galaxy.ExpiryDate!.Value.Day));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_menu_is_not_reloaded_at_midnight_while_the_player_is_paying_or_active(bool isPaying)
    {
        using var game = TestGame.InMenu(deviceFolder.Path, server.Address);
        var menu = game.World.Scenes.Active;
        if (isPaying) game.Resolve<StorePurchaseService>().TryPurchaseWithSku(game.Resolve<VellPurchaseDatabase>().AllAvailableLocalPurchaseInfos[0].Sku);
        // More than 16 hours. An active player never pauses for an hour, after which the game would reload.
        for (int i = 0; i < 20; i++)
        {
            Wait(game, minutes: 50);
            if (!isPaying) game.Press(Key.Space);
        }
        game.Press(Key.Space);
        game.UntilMenu();
        Assert.Same(menu, game.World.Scenes.Active);
        // The new day's gift is available all the same.
        Assert.Contains(game.Resolve<VellGiftInbox>().GetAvailableGiftBoxes(), static gift => gift.GiftID == "gift_daily");
    }

    /// <summary>Lets 20 hours pass, from noon to eight o'clock.</summary>
    void WaitUntilMorning(TestGame game) => Wait(game, minutes: 1200);

    /// <summary>Lets time pass on the server and in the game without any input.</summary>
    void Wait(TestGame game, int minutes)
    {
        const int MinutesPerFrame = 10;
        for (int i = 0; i < minutes / MinutesPerFrame; i++)
        {
            server.Clock.Advance(TimeSpan.FromMinutes(MinutesPerFrame));
            game.World.Frame(MinutesPerFrame * 60);
            game.Step(3);
        }
    }

    /// <summary>Lists the content that depends on the date: tournaments, offers, gifts, challenges and the circus.</summary>
    static string[] Describe(TestGame game) =>
    [
        .. game.Resolve<VellGalaxyMapDatabase>().LiveGalaxies.Select(static galaxy => $"{galaxy.GalaxyId} until {galaxy.ExpiryDate}"),
        .. game.Resolve<VellPurchaseDatabase>().CompleteShopItemCollection.VirtualCurrencyInfos.Select(static offer => $"{offer.PlacementInformation.Id} until {offer.PurchaseInformation.ExpiryTime?.Time}"),
        .. game.Resolve<VellGiftInbox>().GetAvailableGiftBoxes().Select(static gift => gift.GiftID),
        .. game.Resolve<TimedChallengeService>().GetAllChallenges().Select(static challenge => $"{challenge.InstanceID}"),
        $"{game.Resolve<VellGalaxyMapDatabase>().MapHeroMode?.ExpiryDate}",
    ];
}
