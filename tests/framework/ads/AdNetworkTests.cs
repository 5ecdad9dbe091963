/*
 * Tests the SuperSonic ad server and its service against a scripted network. The constructor binds
 * the network in the scene's container before it creates the service, which gets it from there.
 * Tests call the server, then raise network events by name and check the promises. TestWorld
 * supplies the passing time that the reward timeout needs.
 */
using Kestra.Vantrel.WaterfallAds;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Ads;

public sealed class AdNetworkTests : IDisposable
{
    readonly TestWorld test = new();
    readonly ScriptedNetwork network = new();
    readonly SuperSonicService service;
    readonly SuperSonicAdServer server;

    public AdNetworkTests()
    {
        test.Scene.Container.Bind<IAdNetwork>().ToInstance(network);
        service = test.Scene.Container.Instantiator.Create<SuperSonicService>();
        server = new(service);
    }

    public void Dispose() => test.Dispose();

    // The events are those of ScriptedNetwork.RaiseEvent; a number lets so many seconds pass. The outcome is the reward's item or the error, and
    // null if the video is still being shown.
    [Theory]
    [InlineData("reward close", "gems")]
    [InlineData("close 4.5 reward", "gems")]
    [InlineData("close 5.5 reward", "SupersonicRewardVideo: Video closed early with 5 second timeout")]
    [InlineData("fail", "broken")]
    [InlineData("reward 60", null)]
    public void A_rewarded_video_pays_when_it_is_closed_if_its_reward_arrives_within_5_seconds(string events, string? outcome)
    {
        var display = server.DisplayRewardedVideoAd("shop");
        // Events of another placement must have no effect.
        network.RaiseEvent("reward", "home");
        network.RaiseEvent("close", "home");
        // The game is paused while a video is shown.
        test.World.Time.Scale = 0;
        // For example, "close 4.5 reward" raises the close, runs 4.5 seconds and raises the
        // reward, which is still within the 5 seconds.
        foreach (string word in events.Split(' '))
            if (float.TryParse(word, out float seconds)) test.RunSeconds(seconds);
            else network.RaiseEvent(word, "shop");

        // A pending promise is not resolved and has no error, so it yields null, as in "reward
        // 60", where the close never comes.
        Assert.Equal(outcome, display.IsResolved() ? display.Result.RewardedInfo!.item : display.Error?.Message);
    }

    [Fact]
    public void Preloading_a_video_resolves_for_all_placements_once_a_video_is_available()
    {
        var shopPreload = server.PreloadRewardedVideoAd("shop", timeout: 5);
        var homePreload = server.PreloadRewardedVideoAd("home", timeout: 5);
        Assert.True(shopPreload.IsPending());
        // Availability is reported for the network as a whole, without a placement, so this one
        // event settles both preloads.
        network.RaiseEvent("video", placement: "");

        Assert.True(shopPreload.IsResolved() && homePreload.IsResolved());
        Assert.True(server.HasRewardedVideoAd("shop"));
        // A video is available, but the network reports this placement as capped.
        Assert.False(server.HasRewardedVideoAd("capped"));
    }

    [Fact]
    public void An_interstitial_closed_immediately_counts_as_shown_and_the_next_one_is_loaded()
    {
        var preload = server.PreloadInterstitialAd("win", timeout: 5);
        network.RaiseEvent("load failed", placement: "");
        // The preload is rejected with the network's own message.
        Assert.Equal("empty", preload.Error!.Message);
        // The failure must not start another load by itself; the one counted here comes from the
        // preload.
        Assert.Equal(1, network.LoadCount);

        // The network decides whether it has something to show, whatever the result of the preload was.
        Assert.True(server.DisplayInterstitialAd("win").IsResolved());
        // The close of the interstitial has triggered the second load.
        Assert.Equal(2, network.LoadCount);
    }

    sealed class ScriptedNetwork : IAdNetwork
    {
        public int LoadCount { get; private set; }
        /// <summary>
        /// Stays false, so the successful display also shows that the server does not depend on it.
        /// </summary>
        public bool IsInterstitialReady => false;

        public event Action? InterstitialReady { add { } remove { } }
        public event Action<string>? InterstitialLoadFailed;
        public event Action<string>? InterstitialShown;
        public event Action<string, string>? InterstitialShowFailed { add { } remove { } }
        public event Action? InterstitialClosed;
        public event Action<bool>? VideoAvailabilityChanged;
        public event Action<string, RewardedInformation>? VideoRewarded;
        public event Action<string>? VideoClosed;
        public event Action<string, string>? VideoShowFailed;

        public void Begin() { }
        public void LoadInterstitial() => LoadCount++;
        public bool IsCapped(string placement) => placement == "capped";
        /// <summary>
        /// No reward is known in advance; the item in the results comes from the reward event.
        /// </summary>
        public RewardedInformation? GetReward(string placement) => null;
        public void ShowRewardedVideo(string placement) { }

        /// <summary>Reports the advertisement as shown and closed before the call returns.</summary>
        public void ShowInterstitial(string placement)
        {
            // Both events fire inside the call, so the server must be ready for them before it
            // asks the network to show anything.
            InterstitialShown?.Invoke(placement);
            InterstitialClosed?.Invoke();
        }

        public void RaiseEvent(string name, string placement)
        {
            // A name without a match raises nothing, so a misspelt word in a test's script passes
            // silently. Only the first three events use the placement.
            if (name == "reward") VideoRewarded?.Invoke(placement, new("gems", 1));
            if (name == "close") VideoClosed?.Invoke(placement);
            if (name == "fail") VideoShowFailed?.Invoke(placement, "broken");
            if (name == "video") VideoAvailabilityChanged?.Invoke(true);
            if (name == "load failed") InterstitialLoadFailed?.Invoke("empty");
        }
    }
}
