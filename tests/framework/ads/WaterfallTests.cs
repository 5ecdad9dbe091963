using Kestra.Vantrel.Util.Promise;
using Kestra.Vantrel.WaterfallAds;

namespace Vell.Framework.Tests.Ads;

public class WaterfallTests
{
    readonly WaterfallAdsService ads = new();
    readonly List<string> asked = [];

    public WaterfallTests() => ads.CreatePlacement("shop", PlacementAdType.Rewarded, 5);

    [Fact]
    public void Ad_servers_are_asked_by_priority_until_one_has_an_advertisement()
    {
        var third = Install(3);
        var first = Install(1);
        Install(0, isAllowed: false);
        var second = Install(2);
        ads.PreloadAd("shop");
        ads.PreloadAd("shop");
        Assert.Equal(["1"], asked);

        // This server is installed too late for the current round.
        Install(0);
        first.Reject(new("nothing"));
        second.Resolve();
        Assert.Equal(["1", "2"], asked);
        Assert.Equal("2", ads.GetAdServer("shop"));
        Assert.True(ads.IsAdAvailable("shop"));
        Assert.True(third.IsPending());

        Assert.Equal("2", ads.DisplayAd("shop").Result.AdServerID);
        Assert.Equal(["1", "2", "0"], asked);
    }

    [Theory]
    [InlineData("shop", "Ad not available")]
    [InlineData("elsewhere", "WaterfallAdsManager:'elsewhere' placement not found")]
    public void Without_an_advertisement_the_display_fails_and_a_known_placement_requests_one(string placement, string reason)
    {
        Install(1);
        Assert.Equal(reason, ads.DisplayAd(placement).Error!.Message);
        Assert.Equal(placement == "shop" ? 1 : 0, asked.Count);
        Assert.False(ads.IsAdAvailable(placement));
        Assert.Equal("", ads.GetAdServer(placement));
    }

    Deferred Install(int priority, bool isAllowed = true)
    {
        var server = new Server(priority.ToString(), asked);
        ads.InstallAdServerToPlacement("shop", server, [new Requirement(isAllowed)], priority);
        return server.Preload;
    }

    sealed record Requirement(bool IsFulfilled) : IWaterfallAdsRequirement
    {
        public bool FullfillsRequirement() => IsFulfilled;
    }

    sealed class Server(string name, List<string> asked) : IAdServer
    {
        public Deferred Preload { get; } = new();
        public string AdServerID => name;

        public IPromise PreloadRewardedVideoAd(string placement, float timeout)
        {
            asked.Add(name);
            return Preload;
        }

        public IPromise PreloadInterstitialAd(string placement, float timeout) => throw new InvalidOperationException("It is no interstitial");
        public bool HasInterstitialAd(string placement) => false;
        public bool HasRewardedVideoAd(string placement) => true;
        public IPromise<AdServerInfo> DisplayInterstitialAd(string placement) => throw new InvalidOperationException("It is no interstitial");
        public IPromise<AdServerInfo> DisplayRewardedVideoAd(string placement) =>
            new Deferred<AdServerInfo>().Resolve(new(true, true, RewardInformation(placement), name));
        public RewardedInformation RewardInformation(string placement) => new("gems", 2);
    }
}
