/*
 * Plays house ads in complete games and checks rewards, sound, video offers and cooldowns. An ad
 * request returns a promise that stays pending while the ad is open, resolves when the ad is
 * closed after its countdown and is rejected when it is closed early. The tests move time forward
 * themselves, with Step for a number of frames or Until for a condition, at 30 frames per second.
 * Where something has to survive a restart, several games run one after the other on the same
 * device folder.
 */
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
    public void A_house_ad_gives_its_reward_after_the_countdown_and_none_if_it_is_closed_early()
    {
        using var game = new TestGame();
        var ads = game.Resolve<VellWaterfallAdManager>();
        Assert.True(ads.RewardedVideoIsAvailable(AdPlacement.HomeRewardVideo));

        var closedAd = ads.DisplayRewardedPlacement(AdPlacement.HomeRewardVideo, ProfileModificationReason.AdWatch);
        // After 2 of the 5 seconds, at 30 frames per second, the ad has no close button yet.
        game.Step(60);
        Assert.False(FindAd()!.close.Object.IsActiveInHierarchy);
        // Escape closes the ad even while it has no close button, which is how a player can leave
        // early and lose the reward.
        game.Press(Key.Escape);
        game.Until(() => FindAd() == null, seconds: 1);
        Assert.True(closedAd.IsRejected());

        var watchedAd = ads.DisplayRewardedPlacement(AdPlacement.HomeRewardVideo, ProfileModificationReason.AdWatch);
        // Six seconds leave one second of slack after the countdown of five.
        game.Until(() => FindAd()!.close.Object.IsActiveInHierarchy, seconds: 6);
        // The end of the countdown doesn't settle the request yet. The reward comes when the ad is
        // closed.
        Assert.True(watchedAd.IsPending());
        game.Tap(FindAd()!.close);
        game.Until(() => FindAd() == null, seconds: 1);
        Assert.True(watchedAd.Result.giveReward);

        // Searches again on each call, so that the result turns null once the screen is gone.
        HouseAdScreen? FindAd() => game.World.Scenes.Find<HouseAdScreen>();
    }

    [Theory]
    [InlineData(2, 1)]
    [InlineData(0, 0)]
    public void The_ads_tester_shows_one_ad_after_its_delay_and_none_without_a_delay(float delaySeconds, int expectedAds)
    {
        using var game = new TestGame();
        int adCount = 0;
        game.Resolve<VellWaterfallAdManager>().StartDisplayingAd += () => adCount++;
        var tester = game.Resolve<Instantiator>().Create<GRBWaterfallAdsTester>();
        (tester.Placement, tester.LoadAdAfter) = (AdPlacement.HomeRewardVideo, delaySeconds);
        // At 30 frames per second, 2 seconds end with frame 60.
        game.Step(50);
        // 50 frames are about 1.7 seconds, just short of the delay in the first row.
        Assert.Equal(0, adCount);
        game.Step(30);
        // Closes the ad, so that the tester could show another one.
        game.Press(Key.Escape);
        // Three seconds are longer than the delay of two, so a tester that repeated itself would
        // have raised the count to 2 by now.
        game.Step(90);
        Assert.Equal(expectedAds, adCount);
    }

    [Fact]
    public void Ad_requests_during_an_ad_are_rejected_and_the_sound_returns_when_it_ends()
    {
        using var game = new TestGame();
        var ads = game.Resolve<VellWaterfallAdManager>();
        var mixer = game.World.Resources.Load<AudioMixer>(AudioPlayer.audioMixerLocation);
        var firstAd = ads.DisplayRewardedPlacement(AdPlacement.HomeRewardVideo, ProfileModificationReason.AdWatch);
        // Makes six requests, for the placement of the open ad and for another one. Repeating them
        // shows that a rejected request doesn't free the way for the next, and the check below
        // shows that it neither ends the first ad nor its silence.
        for (int i = 0; i < 3; i++)
            foreach (string placement in (string[])[AdPlacement.HomeRewardVideo, AdPlacement.StoreRewardVideo])
                Assert.True(ads.DisplayRewardedPlacement(placement, ProfileModificationReason.AdWatch).IsRejected());
        Assert.True(IsSilent() && firstAd.IsPending());

        // The game loads the battle again while the ad is open.
        game.Resolve<AsyncLoadManager>().TryLoadSceneAsync(BattleScene.Name);
        // The pattern is false while there is no ad screen, so the wait can run through the
        // loading of the scene. The ad has to outlive that loading with its promise still pending.
        game.Until(() => game.World.Scenes.Find<HouseAdScreen>() is { close.Object.IsActiveInHierarchy: true }, seconds: 20);
        game.Tap(game.World.Scenes.Find<HouseAdScreen>()!.close);
        game.Until(() => !firstAd.IsPending(), seconds: 2);
        Assert.True(firstAd.IsResolved() && !IsSilent());

        // The game restarts while the next ad is open.
        game.Resolve<VellWaterfallAdManager>().DisplayRewardedPlacement(AdPlacement.HomeRewardVideo, ProfileModificationReason.AdWatch);
        game.World.Scenes.Find(StartScene.Name)!.Container.Signals.Fire<RequestRestartGameSignal>();
        // The restart closes the battle and then opens a new one.
        game.Until(() => game.World.Scenes.Find(BattleScene.Name) == null);
        // Needs the wait before it: the old battle has the same scene name, so this condition
        // alone could be true before the restart has begun.
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name);
        // Checks the mixer and the mute requests separately, because a request left behind by the
        // interrupted ad could mute the game again later.
        Assert.False(IsSilent() || game.Resolve<AudioPlayer>().MuteAllLensManager.AnyLensesExist());

        // A volume below 0 counts as silent. If the mixer can't return the volume, the result is
        // false.
        bool IsSilent() => mixer.TryGetVolume("SoundEffectVol", out float volume) && volume < 0;
    }

    [Fact]
    public void The_video_offer_after_a_defeat_reports_whether_the_player_accepts_or_declines()
    {
        using var game = new TestGame();
        // The loading panel has to be gone before the test starts tapping on the screen.
        game.Until(() => game.World.Scenes.Find<LoadingPanel>()!.IsOffscreen);
        var offers = new RewardVideoModalDefeat.Factory(game.World.Scenes.Active!.Container.Instantiator);
        // True for each accepted offer, false for each declined one.
        var decisions = new List<bool>();

        OpenOffer();
        // A tap beside the window declines the offer.
        game.Fingers.Down(new(20, 20));
        // Holds the finger for two frames, so that the game sees the touch before it is lifted.
        game.Step(2);
        game.Fingers.Up(new(20, 20));
        game.Step(2);
        Assert.Equal([false], decisions);
        Assert.Null(game.World.Scenes.Find<HouseAdScreen>());
        // For a minute, declining also blocks the interstitials after a battle, but no other placement.
        Assert.Equal((adAfterDefeat: false, adAfterCrystal: true, videoOffer: true), GetAvailablePlacements());
        // 61 seconds are 1830 frames, one second more than the block lasts.
        game.Step(61 * 30);
        Assert.Equal((adAfterDefeat: true, adAfterCrystal: true, videoOffer: true), GetAvailablePlacements());

        game.Tap(OpenOffer().rewardVideoButton);
        game.Until(() => game.World.Scenes.Find<HouseAdScreen>() is { close.Object.IsActiveInHierarchy: true });
        game.Tap(game.World.Scenes.Find<HouseAdScreen>()!.close);
        game.Until(() => decisions.Count == 2);
        // Waits until the window has closed.
        game.Step(30);
        // Compares the whole list again after the window has closed, so that a second report
        // during closing, such as a decline after the accept, would fail the test.
        Assert.Equal([false, true], decisions);
        Assert.Null(game.World.Scenes.Find<RewardVideoModalDefeat>());

        // The video offers after victories and defeats share one placement, which is named after the victories.
        (bool adAfterDefeat, bool adAfterCrystal, bool videoOffer) GetAvailablePlacements() => game.Resolve<VellWaterfallAdManager>() is var ads
            ? (ads.PlacementAvailable(InterstitialAdPlacement.PostCombatLose), ads.PlacementAvailable(InterstitialAdPlacement.OpenLoot),
                ads.PlacementAvailable(AdPlacement.BattleEndWinRewardVideo)) : default;

        // Every window reports to the same list. Returns once the opening animation has reached
        // its open state, so that the caller can tap at once.
        RewardVideoModalDefeat OpenOffer()
        {
            var offer = offers.Create();
            offer.OnDecision += decisions.Add;
            game.Until(() => offer.panelAnimator.IsInState(MenuModal.OpenState));
            return offer;
        }
    }

    [Fact]
    public void A_video_after_a_defeat_gives_120_coins_and_is_not_offered_again_after_a_restart()
    {
        // Carries the player's progress through all three games. Each game is disposed before the
        // next one opens the folder.
        using var folder = new DeviceFolder();
        // Players who are still in the tutorial get no offer.
        using (var tutorialGame = new TestGame(MenuScene.Name, dataFolder: folder.Path))
            foreach (string step in (ReadOnlySpan<string>)["first_bout", "first_crystal", "second_bout", "third_bout", "shop_visit"])
            {
                var request = tutorialGame.Resolve<ProfileAttributes>().SetTutorialFlag(step);
                // Waits for each step to be accepted before setting the next one, and before the
                // game closes after the last.
                tutorialGame.Until(request.IsResolved);
            }
        using (var game = new TestGame(dataFolder: folder.Path))
        {
            int coins = Coins(game);
            game.FightUntilDefeatOf(loser: Side.Left);
            game.Until(() => FindOffer(game) is { myFadeGroup.Interactable: true });
            // The defeat itself must not change the coins, so that the 120 below can be put down
            // to the video.
            Assert.Equal(coins, Coins(game));
            // Accepts directly, because the robot would decline the offer.
            FindOffer(game)!.RewardButtonOnClick();
            game.Until(() => Coins(game) == coins + 120);
        }
        using var nextGame = new TestGame(dataFolder: folder.Path);
        nextGame.FightUntilDefeatOf(loser: Side.Left);
        // Stops at whichever comes first, the offer or the end of the battle scene. Waiting for
        // the scene gives a late offer its chance to appear, so the check below means that none
        // came.
        nextGame.Until(() => nextGame.World.Scenes.Active?.Name != BattleScene.Name || FindOffer(nextGame) != null);
        Assert.Null(FindOffer(nextGame));

        // Leaves out inactive objects, so a window that exists but isn't shown doesn't count as an
        // offer.
        static RewardVideoModalDefeat? FindOffer(TestGame game) => game.World.Scenes.Find<RewardVideoModalDefeat>(includeInactive: false);
        static int Coins(TestGame game) => game.Resolve<IReadableInventory>().GetCurrency(CurrencyType.BasicCurrency);
    }

    [Fact]
    public void Each_kind_of_rewarded_video_has_its_own_cooldown_which_survives_a_restart()
    {
        using var folder = new DeviceFolder();
        using (var game = new TestGame(dataFolder: folder.Path))
        {
            var timers = game.Resolve<AdTimerManager>();
            Assert.True(timers.IsVideoRewardReady(VideoAdCooldownType.CoinRewardCooldown));
            // Starts the cooldown: the reward is ready before this call and no longer ready in the
            // next game.
            timers.ResetVideoAdRewardCooldown(VideoAdCooldownType.CoinRewardCooldown);
        }
        using (var game = new TestGame(dataFolder: folder.Path))
        {
            var timers = game.Resolve<AdTimerManager>();
            Assert.False(timers.IsVideoRewardReady(VideoAdCooldownType.CoinRewardCooldown));
            Assert.NotEqual("", timers.VideoAdRewardCooldownRemaining(VideoAdCooldownType.CoinRewardCooldown));
            Assert.True(timers.IsVideoRewardReady(VideoAdCooldownType.HomePanelRewardCooldown));
            // The remaining time is an empty text when a reward is ready. This kind was never
            // started, so the cooldown of the coins must not have touched it.
            Assert.Equal("", timers.VideoAdRewardCooldownRemaining(VideoAdCooldownType.HomePanelRewardCooldown));
        }
    }
}
