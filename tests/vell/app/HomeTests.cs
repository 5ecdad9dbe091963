using Vell.Game.Ads;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Server.Testing;

namespace Vell.Tests.App;

public class HomeTests
{
    [Fact]
    public void A_tap_on_the_pedestal_shows_the_crystals_and_the_chosen_one_ripens_there()
    {
        using var game = TestGame.InMenu();
        var menu = game.Resolve<PanelNavigationController>();
        var place = ((NavigableHomePanel)menu.CurrentPanel).CrystalUnlockSlot;
        Assert.True(place.IsEmpty);

        Assert.True(game.Resolve<InventoryLootBoxCreator>().CreateLootBoxInstance(out var crystal, "crystal_rare", "mine", readyToOpen: false, null, 0));
        game.Resolve<Inventory>().AddLoot(crystal, isNew: true);
        game.Tap(place.Button!);
        game.Until(() => menu.CurrentPanel is SelectionPanel && game.Resolve<BackButtonController>().ActiveButtons is [{ Button.IsInteractable: true }]);
        Assert.Equal(["mine"], ((SelectionPanel)menu.CurrentPanel).Object.GetAllInChildren<SelectionButton>().Select(static card => card.ReferenceElement?.InstanceID));

        game.Resolve<Inventory>().SlotLoot(0, "mine");
        game.Press(Key.Escape);
        game.Until(() => menu.AtRoot && place.IsFullyLoaded);
        Assert.Equal("mine", place.ReferenceElement!.InstanceID);
    }

    [Fact]
    public void What_a_crystal_brings_runs_into_the_total_while_the_counter_drains()
    {
        using var game = TestGame.InMenu();
        var request = game.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        request.AddItem(new ProfileRequestItemAddLootBox("crystal_common", "mine", readyToOpen: true));
        game.Until(game.Resolve<ProfileInterface>().SendCustomRequest(request).IsResolved);
        game.Resolve<Inventory>().SlotLoot(0, "mine");
        FillableSlotFunctionLoot? buttons = null;
        game.Until(() => (buttons = game.World.Scenes.Find<FillableSlotFunctionLoot>(includeInactive: false))?.openButton.Object.IsActive == true);
        game.Step(30);
        game.Tap(buttons!.openButton);
        game.Until(() => Shown<UnlockPanel>()?.IsFullyActive == true);
        game.Step(30);
        game.Tap(Shown<UnlockPanel>()!);
        game.Until(() => Shown<RewardPanel>()?.goOn.IsActive == true);
        game.Tap(Shown<RewardPanel>()!);

        var total = game.Resolve<GameHud>().SoftCurrencyAnimator.Get<CurrencyDisplay>()!;
        int last = total.ShownAmount, all = game.Resolve<IReadableInventory>().GetCurrency(CurrencyType.BasicCurrency);
        Assert.True(all > last + 20);
        game.Until(() =>
        {
            Assert.InRange(total.ShownAmount, last, last + 5);
            last = total.ShownAmount;
            return last == all;
        });

        T? Shown<T>() where T : Component => game.World.Scenes.Find<T>(includeInactive: false);
    }

    [Fact]
    public void A_watched_video_is_rewarded_and_the_next_one_keeps_the_player_waiting()
    {
        using var game = TestGame.InMenu();
        var menu = game.Resolve<PanelNavigationController>();
        var home = Assert.IsType<NavigableHomePanel>(menu.CurrentPanel);
        int before = Coins();

        game.Until(() => home.rewardVideoButton.button.Object.IsActiveInHierarchy);
        game.Step(30);
        game.Tap(home.rewardVideoButton.button);
        game.Until(() => Shown<RewardVideoPanel>()?.IsFullyActive == true);
        game.Tap(Shown<RewardVideoPanel>()!.Object.GetAllInChildren<Button>().First(button => button.Object.Name == "Watch"));
        game.Until(() => Shown<HouseAdScreen>()?.close.Object.IsActiveInHierarchy == true);
        game.Tap(Shown<HouseAdScreen>()!.close);
        game.Until(() => menu.AtRoot && Shown<CoinRewardPanel>() is { IsFullyActive: false } && !home.rewardVideoButton.button.Object.IsActiveInHierarchy);
        Assert.Equal(before + 50, Coins());
        Assert.False(game.Resolve<AdTimerManager>().IsVideoRewardReady(VideoAdCooldownType.HomePanelRewardCooldown));

        ((ManualClock)game.World.Time.Clock).Advance(TimeSpan.FromMinutes(5));
        game.Until(() => home.rewardVideoButton.button.Object.IsActiveInHierarchy);

        int Coins() => game.Resolve<IReadableInventory>().GetCurrency(CurrencyType.BasicCurrency);
        T? Shown<T>() where T : Component => game.World.Scenes.Find<T>();
    }

    [Fact]
    public void A_video_that_brings_somebody_and_coins_does_not_count_the_coins_under_the_picture()
    {
        using var game = TestGame.InMenu();
        game.Resolve<GameConstantsScriptable>().EconomyScriptable.HomePanelFixedRewardsScriptable!.FixedAlienRewards.Add(new() { alienId = "bolgrum" });
        ((NavigableHomePanel)game.Resolve<PanelNavigationController>().CurrentPanel).ViewedRewardVideo();
        game.Until(() => game.World.Scenes.Find<RewardVideoPanel>()?.IsFullyActive == true);
        Assert.Equal("", game.World.Scenes.Find<RewardVideoPanel>()!._standardReward.nameText.Text);
    }

    [Fact]
    public void Whose_reward_for_a_video_comes_only_with_the_next_start_waits_for_the_next_video_too()
    {
        using var device = new DeviceFolder();
        var (server, keyBase) = TestServer.Shared.Address;
        using var line = new TcpProxy(server);
        int before;
        using (var game = TestGame.InMenu(device.Path, new(line.Address, keyBase)))
        {
            before = Coins(game);
            var home = (NavigableHomePanel)game.Resolve<PanelNavigationController>().CurrentPanel;
            game.Until(() => home.rewardVideoButton.button.Object.IsActiveInHierarchy);
            game.Step(30);
            game.Tap(home.rewardVideoButton.button);
            game.Until(() => game.World.Scenes.Find<RewardVideoPanel>()?.IsFullyActive == true);
            game.Tap(game.World.Scenes.Find<RewardVideoPanel>()!.Object.GetAllInChildren<Button>().First(button => button.Object.Name == "Watch"));
            game.Until(() => game.World.Scenes.Find<HouseAdScreen>()?.close.Object.IsActiveInHierarchy == true);
            line.IsCut = true;
            game.Tap(game.World.Scenes.Find<HouseAdScreen>()!.close);
            game.Step(30);
        }
        line.IsCut = false;
        using var next = TestGame.InMenu(device.Path, new(line.Address, keyBase));
        Assert.Equal((before + 50, false), (Coins(next), next.Resolve<AdTimerManager>().IsVideoRewardReady(VideoAdCooldownType.HomePanelRewardCooldown)));

        static int Coins(TestGame game) => game.Resolve<IReadableInventory>().GetCurrency(CurrencyType.BasicCurrency);
    }
}
