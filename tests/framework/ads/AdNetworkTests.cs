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
        test.World.Time.Scale = 0;
        foreach (string step in events.Split(' '))
            if (float.TryParse(step, out float seconds)) test.RunSeconds(seconds);
            else network.RaiseEvent(step, "shop");

        Assert.Equal(outcome, display.IsResolved() ? display.Result.RewardedInfo!.item : display.Error?.Message);
    }

    [Fact]
    public void Preloading_a_video_resolves_for_all_placements_once_a_video_is_available()
    {
        var (shop, home) = (server.PreloadRewardedVideoAd("shop", 5), server.PreloadRewardedVideoAd("home", 5));
        Assert.True(shop.IsPending());
        network.RaiseEvent("video", "");

        Assert.True(shop.IsResolved() && home.IsResolved());
        Assert.True(server.HasRewardedVideoAd("shop"));
        Assert.False(server.HasRewardedVideoAd("capped"));
    }

    [Fact]
    public void An_interstitial_closed_immediately_counts_as_shown_and_the_next_one_is_loaded()
    {
        var failed = server.PreloadInterstitialAd("win", 5);
        network.RaiseEvent("load failed", "");
        Assert.Equal("empty", failed.Error!.Message);
        Assert.Equal(1, network.Loads);

        Assert.True(server.DisplayInterstitialAd("win").IsResolved());
        Assert.Equal(2, network.Loads);
    }

    sealed class ScriptedNetwork : IAdNetwork
    {
        public int Loads { get; private set; }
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
        public void LoadInterstitial() => Loads++;
        public bool IsCapped(string placement) => placement == "capped";
        public RewardedInformation? GetReward(string placement) => null;
        public void ShowRewardedVideo(string placement) { }

        public void ShowInterstitial(string placement)
        {
            InterstitialShown?.Invoke(placement);
            InterstitialClosed?.Invoke();
        }

        public void RaiseEvent(string name, string placement)
        {
            if (name == "reward") VideoRewarded?.Invoke(placement, new("gems", 1));
            if (name == "close") VideoClosed?.Invoke(placement);
            if (name == "fail") VideoShowFailed?.Invoke(placement, "broken");
            if (name == "video") VideoAvailabilityChanged?.Invoke(true);
            if (name == "load failed") InterstitialLoadFailed?.Invoke("empty");
        }
    }
}
