using Kestra.Vantrel.Util.Lenses;
using Vell.App;
using Vell.App.Debug;
using Vell.Framework.Data;
using Vell.Game.Ads;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Tests.App;

namespace Vell.Tests.Ads;

public class HouseAdTests
{
    [Fact]
    public void The_reward_is_earned_when_the_countdown_is_over_and_lost_to_the_impatient()
    {
        using var game = new TestGame();
        var ads = game.Resolve<VellWaterfallAdManager>();
        Assert.True(ads.RewardedVideoIsAvailable(AdPlacement.HomeRewardVideo));

        var early = ads.DisplayRewardedPlacement(AdPlacement.HomeRewardVideo, ProfileModificationReason.AdWatch);
        game.Step(60);
        Assert.False(Screen()!.close.Object.IsActiveInHierarchy);
        game.Press(Key.Escape);
        game.Until(() => Screen() == null, seconds: 1);
        Assert.True(early.IsRejected());

        var patient = ads.DisplayRewardedPlacement(AdPlacement.HomeRewardVideo, ProfileModificationReason.AdWatch);
        game.Until(() => Screen()!.close.Object.IsActiveInHierarchy, seconds: 6);
        Assert.True(patient.IsPending());
        game.Tap(Screen()!.close);
        game.Until(() => Screen() == null, seconds: 1);
        Assert.True(patient.Result.giveReward);

        HouseAdScreen? Screen() => game.World.Scenes.Find<HouseAdScreen>();
    }

    [Theory]
    [InlineData(2, 1)]
    [InlineData(0, 0)]
    public void A_tester_is_shown_one_after_the_wait_and_without_a_wait_none(float wait, int expected)
    {
        using var game = new TestGame();
        int shown = 0;
        game.Resolve<VellWaterfallAdManager>().StartDisplayingAd += () => shown++;
        var tester = game.Resolve<Instantiator>().Create<GRBWaterfallAdsTester>();
        (tester.Placement, tester.LoadAdAfter) = (AdPlacement.HomeRewardVideo, wait);
        game.Step(50);
        Assert.Equal(0, shown);
        game.Step(30);
        game.Press(Key.Escape);
        game.Step(90);
        Assert.Equal(expected, shown);
    }

    [Fact]
    public void Whoever_asks_for_another_one_meanwhile_disturbs_neither_the_silence_nor_the_reward()
    {
        using var game = new TestGame();
        var ads = game.Resolve<VellWaterfallAdManager>();
        var mixer = game.World.Resources.Load<AudioMixer>(AudioPlayer.audioMixerLocation);
        var first = ads.DisplayRewardedPlacement(AdPlacement.HomeRewardVideo, ProfileModificationReason.AdWatch);
        for (int i = 0; i < 3; i++)
            foreach (string placement in (string[])[AdPlacement.HomeRewardVideo, AdPlacement.StoreRewardVideo])
                Assert.True(ads.DisplayRewardedPlacement(placement, ProfileModificationReason.AdWatch).IsRejected());
        Assert.True(IsSilent() && first.IsPending());

        game.Resolve<AsyncLoadManager>().TryLoadSceneAsync(BattleScene.Name);
        game.Until(() => game.World.Scenes.Find<HouseAdScreen>() is { close.Object.IsActiveInHierarchy: true }, seconds: 20);
        game.Tap(game.World.Scenes.Find<HouseAdScreen>()!.close);
        game.Until(() => !first.IsPending(), seconds: 2);
        Assert.True(first.IsResolved() && !IsSilent());

        // The game begins anew below the next one.
        game.Resolve<VellWaterfallAdManager>().DisplayRewardedPlacement(AdPlacement.HomeRewardVideo, ProfileModificationReason.AdWatch);
        game.World.Scenes.Find(StartScene.Name)!.Container.Signals.Fire<RequestRestartGameSignal>();
        game.Until(() => game.World.Scenes.Find(BattleScene.Name) == null);
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name);
        Assert.False(IsSilent() || game.Resolve<AudioPlayer>().MuteAllLensManager.AnyLensesExist());

        bool IsSilent() => mixer.GetFloat("SoundEffectVol", out float volume) && volume < 0;
    }

    [Fact]
    public void After_a_defeat_players_say_whether_they_want_to_watch()
    {
        using var game = new TestGame();
        game.Until(() => game.World.Scenes.Find<LoadingPanel>()!.IsOffscreen);
        var offers = new RewardVideoModalDefeat.Factory(game.World.Scenes.Active!.Container.Instantiator);
        var answers = new List<bool>();

        Open();
        // Beside the window.
        game.Fingers.Down(5, new(20, 20));
        game.Step(2);
        game.Fingers.Up(5, new(20, 20));
        game.Step(2);
        Assert.Equal([false], answers);
        Assert.Null(game.World.Scenes.Find<HouseAdScreen>());
        Assert.Equal((false, true, true), Available());
        game.Step(30 * 61);
        Assert.Equal((true, true, true), Available());

        game.Tap(Open().rewardVideoButton);
        game.Until(() => game.World.Scenes.Find<HouseAdScreen>() is { close.Object.IsActiveInHierarchy: true });
        game.Tap(game.World.Scenes.Find<HouseAdScreen>()!.close);
        game.Until(() => answers.Count == 2);
        game.Step(30);
        Assert.Equal([false, true], answers);
        Assert.Null(game.World.Scenes.Find<RewardVideoModalDefeat>());

        // Nothing comes in the place of what was declined.
        (bool, bool, bool) Available() => game.Resolve<VellWaterfallAdManager>() is var ads
            ? (ads.PlacementAvailable(InterstitialAdPlacement.PostCombatLose), ads.PlacementAvailable(InterstitialAdPlacement.OpenLoot),
                ads.PlacementAvailable(AdPlacement.BattleEndWinRewardVideo)) : default;

        RewardVideoModalDefeat Open()
        {
            var offer = offers.Create();
            offer.OnDecision += answers.Add;
            game.Until(() => offer.panelAnimator.IsInState(MenuModal.Open));
            return offer;
        }
    }

    [Fact]
    public void Who_has_lost_and_watches_a_video_gets_a_few_coins_but_not_after_each_restart()
    {
        using var folder = new DeviceFolder();
        using (var lessons = new TestGame(MenuScene.Name, dataFolder: folder.Path))
            foreach (string step in (ReadOnlySpan<string>)["first_bout", "first_crystal", "second_bout", "third_bout", "shop_visit"])
            {
                var stored = lessons.Resolve<ProfileAttributes>().SetTutorialFlag(step);
                lessons.Until(stored.IsResolved);
            }
        using (var game = new TestGame(dataFolder: folder.Path))
        {
            int coins = Coins(game);
            game.FightTo(Side.Left);
            game.Until(() => Offer(game) is { myFadeGroup.Interactable: true });
            Assert.Equal(coins, Coins(game));
            // The robot would decline.
            Offer(game)!.RewardButtonOnClick();
            game.Until(() => Coins(game) == coins + 120);
        }
        using var next = new TestGame(dataFolder: folder.Path);
        next.FightTo(Side.Left);
        next.Until(() => next.World.Scenes.Active?.Name != BattleScene.Name || Offer(next) != null);
        Assert.Null(Offer(next));

        static RewardVideoModalDefeat? Offer(TestGame game) => game.World.Scenes.Find<RewardVideoModalDefeat>(includeInactive: false);
        static int Coins(TestGame game) => game.Resolve<IReadableInventory>().GetCurrency(CurrencyType.BasicCurrency);
    }

    [Fact]
    public void Each_kind_of_video_has_a_pause_of_its_own_that_outlives_the_run()
    {
        using var folder = new DeviceFolder();
        using (var game = new TestGame(dataFolder: folder.Path))
        {
            var timers = game.Resolve<AdTimerManager>();
            Assert.True(timers.IsVideoRewardReady(VideoAdCooldownType.CoinRewardCooldown));
            timers.ResetVideoAdRewardCooldown(VideoAdCooldownType.CoinRewardCooldown);
        }
        using (var game = new TestGame(dataFolder: folder.Path))
        {
            var timers = game.Resolve<AdTimerManager>();
            Assert.False(timers.IsVideoRewardReady(VideoAdCooldownType.CoinRewardCooldown));
            Assert.NotEqual("", timers.VideoAdRewardCooldownRemaining(VideoAdCooldownType.CoinRewardCooldown));
            Assert.True(timers.IsVideoRewardReady(VideoAdCooldownType.HomePanelRewardCooldown));
            Assert.Equal("", timers.VideoAdRewardCooldownRemaining(VideoAdCooldownType.HomePanelRewardCooldown));
        }
    }
}
