/*
 * Tests the ad servers for AdMob and FreeWheel, each against a fake of its library, and the
 * countdown between advertisements. The AdMob fake stores its newest advertisement in LastAd,
 * whose Load, Reward and Close raise the events that a real one would. The FreeWheel fake logs
 * calls and passes on messages. Nothing happens until a test raises an event, and the checks that
 * follow see its effect at once.
 */
using Kestra.Vantrel.Ads;
using Kestra.Vantrel.Util.Promise;
using Kestra.Vantrel.WaterfallAds;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Ads;

public class ThirdPartyNetworkTests
{
    [Fact]
    public void Events_of_one_advertisement_do_not_settle_the_promise_of_another()
    {
        var library = new Library();
        var server = new AdmobAdServer(new AdMobService(library, new() { AdUnits = [new("shop", "unit")] }));
        // Only "shop" has an ad unit, so a preload for another placement is rejected at once.
        Assert.True(server.PreloadInterstitialAd("elsewhere", 5).IsRejected());

        server.PreloadRewardedVideoAd("shop", 5);
        // Must be read before the next preload, which puts a new advertisement into LastAd.
        var first = library.LastAd!;
        first.Load();
        var replacedDisplay = server.DisplayRewardedVideoAd("shop");
        // Preloading again while the first advertisement is on display gives that display up: its
        // promise is rejected, and the new preload gets an advertisement of its own.
        var preload = server.PreloadRewardedVideoAd("shop", 5);
        Assert.True(replacedDisplay.IsRejected());
        // The first advertisement is no longer current, so its reward and close must leave the new
        // preload pending.
        first.Reward();
        first.Close();
        Assert.True(preload.IsPending());

        library.LastAd!.Load();
        var display = server.DisplayRewardedVideoAd("shop");
        // The loaded advertisement was used up by the display before, and a second display must
        // fail without disturbing the first.
        Assert.True(server.DisplayRewardedVideoAd("shop").IsRejected());
        // Reward must precede Close here, since a close without a reward counts as closed early.
        library.LastAd.Reward();
        library.LastAd.Close();
        Assert.Equal("gems", display.Result.RewardedInfo!.item);
    }

    [Theory]
    [InlineData(PlacementAdType.Rewarded)]
    [InlineData(PlacementAdType.Interstitial)]
    public void Displaying_an_advertisement_fails_if_it_is_closed_early(PlacementAdType type)
    {
        var library = new Library();
        var server = new AdmobAdServer(new AdMobService(library, new() { AdUnits = [new("shop", "unit")] }));
        _ = type == PlacementAdType.Rewarded ? server.PreloadRewardedVideoAd("shop", 5) : server.PreloadInterstitialAd("shop", 5);
        library.LastAd!.Load();
        IPromise display = type == PlacementAdType.Rewarded ? server.DisplayRewardedVideoAd("shop") : server.DisplayInterstitialAd("shop");
        // No reward was raised, so the display ends with an error. The interstitial is held to the
        // same outcome as the rewarded video.
        library.LastAd.Close();
        Assert.IsType<UserClosedAdException>(display.Error);
    }

    [Fact]
    public void Nothing_is_loaded_while_advertisements_are_disabled()
    {
        var library = new Library();
        var service = new AdMobService(library, new() { AdUnits = [new("shop", "unit")], DisableAds = true, PreloadOnStart = true });
        Assert.True(service.PreloadRewardPlacement("shop").IsRejected() && service.LoadInterstitialAd("shop").IsRejected());
        // Rejected promises alone would not prove that no request was made; the fake would have
        // kept the advertisement here.
        Assert.Null(library.LastAd);
    }

    [Fact]
    public void The_delay_until_the_next_advertisement_counts_down_and_can_be_extended_or_reduced()
    {
        using var test = new TestWorld();
        // The cache service is created by the container, so this binding has to exist before it.
        test.Scene.Container.Bind<IAdMobPlacementCache>().To<GeneralAdMobPlacementCache>().Single();
        var clock = test.Scene.Container.Instantiator.AddComponent<AdMobCacheService>(test.Scene.Create("Clock"));
        clock.ExtendDelay(10);
        // Of 10 minutes, 180 seconds use up 3. The tolerance of 0.01 minutes absorbs the rounding
        // of 900 frames.
        test.RunSeconds(180, frame: .2);
        Assert.Equal(7, clock.MinutesRemaining, .01);
        clock.ExtendDelay(5);
        Assert.Equal(12, clock.MinutesRemaining, .01);
        // Takes away more than the 12 minutes left, and the result is exactly 0 instead of -8.
        clock.ReduceDelay(20);
        Assert.Equal(0, clock.MinutesRemaining);
    }

    [Fact]
    public void All_placements_share_one_request_and_a_display_resolves_when_the_show_has_ended()
    {
        using var test = new TestWorld();
        var plugin = new Plugin();
        var server = new FreeWheelAdServer(plugin, new());
        var preload = server.PreloadInterstitialAd("win", 5);
        // The request is shared across placements and types, so both calls return one promise.
        Assert.Same(preload, server.PreloadRewardedVideoAd("shop", 5));
        plugin.RaiseMessage(FreeWheelMessages.kRequestFailed);
        Assert.True(preload.IsRejected());

        // Needed so that a request is pending when the show ends; the first one has already
        // failed.
        var next = server.PreloadInterstitialAd("win", 5);
        var show = server.DisplayInterstitialAd("win");
        // A completed show is not yet the end: the display must wait for kShowEnded.
        plugin.RaiseMessage(FreeWheelMessages.kShowCompleted);
        Assert.True(show.IsPending());
        plugin.RaiseMessage(FreeWheelMessages.kShowEnded);
        // The one message settles both promises, the display with success and the open request
        // with a rejection.
        Assert.True(show.IsResolved() && next.IsRejected());
        // The first "request" served two preloads, the second one served the preload after the
        // failure.
        Assert.Equal(["request", "request", "show"], plugin.Calls);
    }

    sealed class Plugin : IFreeWheelPlugin
    {
        public List<string> Calls { get; } = [];
        public event Action<string>? Message;

        public void RaiseMessage(string message) => Message?.Invoke(message);
        public void SetServerInfo(string serverURL, int networkID, string profile, string siteSection, string videoAssetID, int width, int height) { }
        public void AddKVP(string key, string value) { }
        public void RemoveKVP(string key) { }
        public void ClearKVP() { }
        public void RequestAds() => Calls.Add("request");
        public void ShowAds() => Calls.Add("show");
        /// <summary>
        /// Lets the display start although no message has reported a successful request.
        /// </summary>
        public bool IsReadyToPlayAds() => true;
    }

    sealed class Library : IAdMobLibrary
    {
        public Ad? LastAd { get; private set; }
        public IAdMobAd Load(PlacementAdType type, string adUnit, AdMobRequest request) => LastAd = new();
    }

    sealed class Ad : IAdMobAd
    {
        public bool IsLoaded => false;
        public event Action? Loaded;
        /// <summary>
        /// Discards its subscribers, as does LeavingApplication; these tests never raise either
        /// event.
        /// </summary>
        public event Action<string>? FailedToLoad { add { } remove { } }
        public event Action? LeavingApplication { add { } remove { } }
        public event Action? Closed;
        public event Action<RewardedInformation>? Rewarded;

        public void Show() { }
        public void Load() => Loaded?.Invoke();
        public void Close() => Closed?.Invoke();
        public void Reward() => Rewarded?.Invoke(new("gems", 1));
    }
}
