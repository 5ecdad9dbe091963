/*
 * Tests the AdMob ad server and its service against a fake library, and the countdown between
 * advertisements in a simulated world. The fake hands out advertisements that do nothing by
 * themselves; a test fetches the newest from LastAd and raises its events by hand. Promises are
 * therefore settled synchronously, and their state can be checked right after an event.
 */
using Kestra.Vantrel.Ads;
using Kestra.Vantrel.Util.Promise;
using Kestra.Vantrel.WaterfallAds;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Ads;

public class AdMobTests
{
    [Fact]
    public void Events_of_one_advertisement_do_not_settle_the_promise_of_another()
    {
        var library = new Library();
        var server = new AdmobAdServer(new AdMobService(library, new() { AdUnits = [new("shop", "unit")] }));
        // Only the shop has an ad unit.
        Assert.True(server.PreloadInterstitialAd("elsewhere", timeout: 5).IsRejected());

        // Without a preloaded advertisement, the display fails, but it loads one for the next time.
        Assert.True(server.DisplayRewardedVideoAd("shop").IsRejected());
        // Kept in a variable because the next load overwrites LastAd, and the test still needs to
        // raise events of this advertisement later.
        var firstAd = library.LastAd!;
        firstAd.RaiseLoaded();
        var replacedDisplay = server.DisplayRewardedVideoAd("shop");
        // A new preload for the same placement replaces the advertisement being shown, so its
        // pending display is rejected.
        var preload = server.PreloadRewardedVideoAd("shop", timeout: 5);
        Assert.True(replacedDisplay.IsRejected());
        // These events come late, from the replaced advertisement. If the server listened to them,
        // they could settle the promise of the new preload.
        firstAd.RaiseRewarded();
        firstAd.RaiseClosed();
        Assert.True(preload.IsPending());

        library.LastAd!.RaiseLoaded();
        var display = server.DisplayRewardedVideoAd("shop");
        // Each advertisement can be shown only once.
        Assert.True(server.DisplayRewardedVideoAd("shop").IsRejected());
        // The reward comes before the close here; the display's result then carries the item of
        // the fake's reward.
        library.LastAd.RaiseRewarded();
        library.LastAd.RaiseClosed();
        Assert.Equal("gems", display.Result.RewardedInfo!.item);
    }

    [Theory]
    [InlineData(PlacementAdType.Rewarded)]
    [InlineData(PlacementAdType.Interstitial)]
    public void Displaying_an_advertisement_fails_if_it_is_closed_early(PlacementAdType type)
    {
        var library = new Library();
        var server = new AdmobAdServer(new AdMobService(library, new() { AdUnits = [new("shop", "unit")] }));
        _ = type == PlacementAdType.Rewarded ? server.PreloadRewardedVideoAd("shop", timeout: 5) : server.PreloadInterstitialAd("shop", timeout: 5);
        library.LastAd!.RaiseLoaded();
        IPromise display = type == PlacementAdType.Rewarded ? server.DisplayRewardedVideoAd("shop") : server.DisplayInterstitialAd("shop");
        // Closed comes without a Rewarded before it, and nothing else was reported, so both types
        // must fail with the same exception.
        library.LastAd.RaiseClosed();
        Assert.IsType<UserClosedAdException>(display.Error);
    }

    [Fact]
    public void Nothing_is_loaded_while_advertisements_are_disabled()
    {
        var library = new Library();
        // PreloadOnStart is set as well, so a null LastAd shows that neither the creation of the
        // service nor the two requests have reached the library.
        var service = new AdMobService(library, new() { AdUnits = [new("shop", "unit")], DisableAds = true, PreloadOnStart = true });
        Assert.True(service.PreloadRewardPlacement("shop").IsRejected() && service.LoadInterstitialAd("shop").IsRejected());
        Assert.Null(library.LastAd);
    }

    [Fact]
    public void The_delay_until_the_next_advertisement_counts_down_and_can_be_extended_or_reduced()
    {
        using var test = new TestWorld();
        test.Scene.Container.Bind<IAdMobPlacementCache>().To<GeneralAdMobPlacementCache>().Single();
        // This service doesn't cache advertisements: it is the countdown until the next one.
        var countdown = test.Scene.Container.Instantiator.AddComponent<AdMobCacheService>(test.Scene.Create("Clock"));
        countdown.ExtendDelay(10);
        // Three minutes in steps of 0.2 seconds are 900 frames. The sum of so many frame times is
        // inexact, hence the tolerance in the check of 10 - 3 = 7.
        test.RunSeconds(3 * 60, frame: .2);
        Assert.Equal(7, countdown.MinutesRemaining, .01);
        countdown.ExtendDelay(5);
        Assert.Equal(12, countdown.MinutesRemaining, .01);
        // 12 - 20 would be negative; the remaining time stops at 0.
        countdown.ReduceDelay(20);
        Assert.Equal(0, countdown.MinutesRemaining);
    }

    sealed class Library : IAdMobLibrary
    {
        public Ad? LastAd { get; private set; }
        public IAdMobAd Load(PlacementAdType type, string adUnit, AdMobRequest request) => LastAd = new();
    }

    sealed class Ad : IAdMobAd
    {
        /// <summary>False, so that the ad server waits for <see cref="Loaded"/>.</summary>
        public bool IsLoaded => false;
        public event Action? Loaded;
        /// <summary>
        /// The empty accessors satisfy the interface but discard subscribers, so this fake can
        /// never report a failed load.
        /// </summary>
        public event Action<string>? FailedToLoad { add { } remove { } }
        public event Action? LeavingApplication { add { } remove { } }
        public event Action? Closed;
        public event Action<RewardedInformation>? Rewarded;

        public void Show() { }
        public void RaiseLoaded() => Loaded?.Invoke();
        public void RaiseClosed() => Closed?.Invoke();
        public void RaiseRewarded() => Rewarded?.Invoke(new("gems", 1));
    }
}
