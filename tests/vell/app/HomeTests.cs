/*
 * Plays through the home tab of the menu: placing a crystal on the pedestal, opening one for
 * coins, and earning rewards with videos. Each test starts a game in the menu and runs frames with
 * Until until a panel or button is ready, because they take several frames to come in. Results are
 * read from the game's own inventory, timers and panels. The restart test runs two games in turn
 * on one device folder and reaches the server through a proxy that it can cut.
 */
using Vell.Game.Ads;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Server.Testing;

namespace Vell.Tests.App;

public class HomeTests
{
    [Fact]
    public void A_tap_on_the_pedestal_lists_the_crystals_and_the_chosen_one_is_placed_on_it()
    {
        using var game = TestGame.InMenu();
        var menu = game.Resolve<PanelNavigationController>();
        var slot = ((NavigableHomePanel)menu.CurrentPanel).CrystalUnlockSlot;
        Assert.True(slot.IsEmpty);

        Assert.True(game.Resolve<InventoryLootBoxCreator>().CreateLootBoxInstance(out var crystal, "crystal_rare", "mine", readyToOpen: false, startUnlockDate: null, timerReducedBySeconds: 0));
        game.Resolve<Inventory>().AddLoot(crystal, isNew: true);
        game.Tap(slot.Button!);
        // Waiting for exactly one active back button that is already usable makes sure that the
        // Escape below can leave the selection.
        game.Until(() => menu.CurrentPanel is SelectionPanel && game.Resolve<BackButtonController>().ActiveButtons is [{ Button.IsUsable: true }]);
        // Compares the whole sequence, so an additional card fails the test just like a missing
        // one.
        Assert.Equal(["mine"], ((SelectionPanel)menu.CurrentPanel).Object.GetAllInChildren<SelectionButton>().Select(static card => card.ReferenceElement?.InstanceID));

        // Places the crystal on the pedestal, as the server's response does when the player starts to unlock it.
        game.Resolve<Inventory>().SlotLoot(0, "mine");
        game.Press(Key.Escape);
        // The slot's element is read only after the slot has finished loading, which takes further
        // frames after the crystal was assigned.
        game.Until(() => menu.AtRoot && slot.IsFullyLoaded);
        Assert.Equal("mine", slot.ReferenceElement!.InstanceID);
    }

    [Fact]
    public void Coins_from_an_opened_crystal_are_counted_up_to_the_new_total_in_small_steps()
    {
        using var game = TestGame.InMenu();
        var request = game.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        request.AddItem(new ProfileRequestItemAddLootBox("crystal_common", "mine", readyToOpen: true));
        // The request has to be resolved before the next line refers to the crystal by its ID.
        game.Until(game.Resolve<ProfileInterface>().SendCustomRequest(request).IsResolved);
        game.Resolve<Inventory>().SlotLoot(0, "mine");
        FillableSlotFunctionLoot? buttons = null;
        // The assignment inside the condition keeps the found component for the tap below. While
        // there is none, the comparison of null with true is false and the wait goes on.
        game.Until(() => (buttons = game.World.Scenes.Find<FillableSlotFunctionLoot>(includeInactive: false))?.openButton.Object.IsActive == true);
        // Waits until the button has come in.
        game.Step(30);
        game.Tap(buttons!.openButton);
        game.Until(() => Find<UnlockPanel>()?.IsFullyActive == true);
        game.Step(30);
        game.Tap(Find<UnlockPanel>()!);
        game.Until(() => Find<RewardPanel>()?.tapToContinue.IsActive == true);
        game.Tap(Find<RewardPanel>()!);

        var total = game.Resolve<GameHud>().SoftCurrencyAnimator.Get<CurrencyDisplay>()!;
        // The inventory already contains the new coins here, while the display still shows an
        // older amount. The test relies on this gap.
        int lastAmount = total.ShownAmount, newTotal = game.Resolve<IReadableInventory>().GetCurrency(CurrencyType.BasicCurrency);
        // Enough coins that the animation needs several steps.
        Assert.True(newTotal > lastAmount + 20);
        game.Until(() =>
        {
            // Between two checks the amount may stay the same or grow by up to 5, but not fall:
            // after 100, 105 passes, while 99 and 106 fail. A gain of 21 coins, the least that is
            // accepted above, thus needs at least five steps.
            Assert.InRange(total.ShownAmount, lastAmount, lastAmount + 5);
            lastAmount = total.ShownAmount;
            return lastAmount == newTotal;
        });

        T? Find<T>() where T : Component => game.World.Scenes.Find<T>(includeInactive: false);
    }

    [Fact]
    public void A_video_on_the_home_tab_gives_50_coins_and_is_offered_again_after_five_minutes()
    {
        using var game = TestGame.InMenu();
        var menu = game.Resolve<PanelNavigationController>();
        var home = Assert.IsType<NavigableHomePanel>(menu.CurrentPanel);
        int coinsBefore = Coins();

        game.Until(() => home.rewardVideoButton.button.Object.IsActiveInHierarchy);
        // Waits until the button has come in.
        game.Step(30);
        game.Tap(home.rewardVideoButton.button);
        game.Until(() => Find<RewardVideoPanel>()?.IsFullyActive == true);
        game.Tap(Find<RewardVideoPanel>()!.Object.GetAllInChildren<Button>().First(button => button.Object.Name == "Watch"));
        game.Until(() => Find<HouseAdScreen>()?.close.Object.IsActiveInHierarchy == true);
        game.Tap(Find<HouseAdScreen>()!.close);
        // The pattern also demands that the coin panel exists, so the wait can't end before the
        // panel has been created. The button has to be hidden too, because its return is checked
        // below.
        game.Until(() => menu.AtRoot && Find<CoinRewardPanel>() is { IsFullyActive: false } && !home.rewardVideoButton.button.Object.IsActiveInHierarchy);
        Assert.Equal(coinsBefore + 50, Coins());
        Assert.False(game.Resolve<AdTimerManager>().IsVideoRewardReady(VideoAdCooldownType.HomePanelRewardCooldown));

        ((ManualClock)game.World.Time.Clock).Advance(TimeSpan.FromMinutes(5));
        // Moving the clock replaces five minutes of waiting, so that only the frames in which the
        // button reacts have to run.
        game.Until(() => home.rewardVideoButton.button.Object.IsActiveInHierarchy);

        int Coins() => game.Resolve<IReadableInventory>().GetCurrency(CurrencyType.BasicCurrency);
        T? Find<T>() where T : Component => game.World.Scenes.Find<T>();
    }

    [Fact]
    public void The_video_reward_panel_leaves_out_the_coin_count_if_the_reward_includes_an_alien()
    {
        using var game = TestGame.InMenu();
        // The alien has to be among the fixed rewards before ViewedRewardVideo runs. Calling that
        // method directly leads to the panel without the taps and the advertisement.
        game.Resolve<GameConstantsScriptable>().EconomyScriptable.HomePanelFixedRewardsScriptable!.FixedAlienRewards.Add(new() { alienId = "bolgrum" });
        ((NavigableHomePanel)game.Resolve<PanelNavigationController>().CurrentPanel).ViewedRewardVideo();
        game.Until(() => game.World.Scenes.Find<RewardVideoPanel>()?.IsFullyActive == true);
        Assert.Equal("", game.World.Scenes.Find<RewardVideoPanel>()!._standardReward.captionText.Text);
    }

    [Fact]
    public void A_video_reward_that_arrives_only_after_a_restart_still_starts_the_cooldown()
    {
        // Declared first and therefore disposed last, after both games that keep their data in it.
        using var device = new DeviceFolder();
        // Only the server's address is replaced by that of the proxy. The key base is passed on
        // unchanged to both games.
        var (server, keyBase) = TestServer.Shared.Address;
        using var proxy = new TcpProxy(server);
        int coinsBefore;
        using (var game = TestGame.InMenu(device.Path, new(proxy.Address, keyBase)))
        {
            coinsBefore = Coins(game);
            var home = (NavigableHomePanel)game.Resolve<PanelNavigationController>().CurrentPanel;
            game.Until(() => home.rewardVideoButton.button.Object.IsActiveInHierarchy);
            game.Step(30);
            game.Tap(home.rewardVideoButton.button);
            game.Until(() => game.World.Scenes.Find<RewardVideoPanel>()?.IsFullyActive == true);
            game.Tap(game.World.Scenes.Find<RewardVideoPanel>()!.Object.GetAllInChildren<Button>().First(button => button.Object.Name == "Watch"));
            game.Until(() => game.World.Scenes.Find<HouseAdScreen>()?.close.Object.IsActiveInHierarchy == true);
            // The server can't be reached when the game claims the reward, and the game is closed before it could try again.
            proxy.IsCut = true;
            game.Tap(game.World.Scenes.Find<HouseAdScreen>()!.close);
            // Gives the game time to react to the closed advertisement while the connection is
            // cut. The end of the scope then closes it.
            game.Step(30);
        }
        // The connection must be back before the next game starts, because the reward is expected
        // as soon as its menu is open: no more frames are run before the checks.
        proxy.IsCut = false;
        using var nextGame = TestGame.InMenu(device.Path, new(proxy.Address, keyBase));
        Assert.Equal(coinsBefore + 50, Coins(nextGame));
        Assert.False(nextGame.Resolve<AdTimerManager>().IsVideoRewardReady(VideoAdCooldownType.HomePanelRewardCooldown));

        static int Coins(TestGame game) => game.Resolve<IReadableInventory>().GetCurrency(CurrencyType.BasicCurrency);
    }
}
