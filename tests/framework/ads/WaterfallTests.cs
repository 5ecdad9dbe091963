/*
 * Tests how a placement asks its ad servers for an advertisement, one after the other from the
 * lowest priority number up. The constructor creates the placement "shop"; InstallServer adds
 * servers to it and returns the promise with which a test decides whether that server has an
 * advertisement. The servers log their names in the shared list askedServers, so its content gives
 * the order of the requests.
 */
using Kestra.Vantrel.Util.Promise;
using Kestra.Vantrel.WaterfallAds;

namespace Vell.Framework.Tests.Ads;

public class WaterfallTests
{
    readonly WaterfallAdsService ads = new();
    readonly List<string> askedServers = [];

    public WaterfallTests() => ads.CreatePlacement("shop", PlacementAdType.Rewarded, timeoutPerService: 5);

    [Fact]
    public void Ad_servers_are_asked_by_priority_until_one_has_an_advertisement()
    {
        // Installed out of order on purpose, so that the order of installation cannot pass for the
        // order of priority.
        var thirdPreload = InstallServer(priority: 3);
        var firstPreload = InstallServer(priority: 1);
        // Would come first by its number, but its requirement is not fulfilled, so it must never
        // be asked.
        InstallServer(priority: 0, isAllowed: false);
        var secondPreload = InstallServer(priority: 2);
        ads.PreloadAd("shop");
        // Has no effect, because the first request is still running.
        ads.PreloadAd("shop");
        Assert.Equal(["1"], askedServers);

        // This server is installed too late for the current preload.
        InstallServer(priority: 0);
        // A rejection passes the request on to the next server; the success of server 2 then ends
        // the search, and server 3 is not asked.
        firstPreload.Reject(new("nothing"));
        secondPreload.Resolve();
        Assert.Equal(["1", "2"], askedServers);
        Assert.Equal("2", ads.GetAdServer("shop"));
        Assert.True(ads.IsAdAvailable("shop"));
        Assert.True(thirdPreload.IsPending());

        // Showing the advertisement starts to preload the next one.
        Assert.Equal("2", ads.DisplayAd("shop").Result.AdServerID);
        // The new preload starts again from the top, so it now includes the server with priority 0
        // that was installed during the last one. Its promise is pending, so the search stops
        // there.
        Assert.Equal(["1", "2", "0"], askedServers);
    }

    [Theory]
    [InlineData("shop", "Ad not available")]
    [InlineData("elsewhere", "WaterfallAdsManager:'elsewhere' placement not found")]
    public void Without_an_advertisement_the_display_fails_and_a_known_placement_requests_one(string placement, string reason)
    {
        // This server never settles its preload, so no advertisement becomes available even though
        // its HasRewardedVideoAd returns true.
        InstallServer(priority: 1);
        Assert.Equal(reason, ads.DisplayAd(placement).Error!.Message);
        // The failed display of "shop" starts a preload for the next time; an unknown placement
        // has no servers to ask.
        Assert.Equal(placement == "shop" ? 1 : 0, askedServers.Count);
        Assert.False(ads.IsAdAvailable(placement));
        Assert.Equal("", ads.GetAdServer(placement));
    }

    /// <summary>Installs a server whose name is its priority. Returns the promise of its preload, for the test to settle.</summary>
    Deferred InstallServer(int priority, bool isAllowed = true)
    {
        var server = new Server(priority.ToString(), askedServers);
        ads.InstallAdServerToPlacement("shop", server, [new Requirement(isAllowed)], priority);
        return server.Preload;
    }

    sealed record Requirement(bool IsFulfilled) : IWaterfallAdsRequirement
    {
        public bool FullfillsRequirement() => IsFulfilled;
    }

    sealed class Server(string name, List<string> askedServers) : IAdServer
    {
        /// <summary>
        /// There is one promise for the whole life of the server, so a repeated preload gets the
        /// earlier outcome back at once.
        /// </summary>
        public Deferred Preload { get; } = new();
        public string AdServerID => name;

        public IPromise PreloadRewardedVideoAd(string placement, float timeout)
        {
            askedServers.Add(name);
            return Preload;
        }

        /// <summary>
        /// The placement is a rewarded one, so a call for an interstitial would be an error, and
        /// the exception makes it visible.
        /// </summary>
        public IPromise PreloadInterstitialAd(string placement, float timeout) => throw new InvalidOperationException("It is no interstitial");
        public bool HasInterstitialAd(string placement) => false;
        public bool HasRewardedVideoAd(string placement) => true;
        public IPromise<AdServerInfo> DisplayInterstitialAd(string placement) => throw new InvalidOperationException("It is no interstitial");
        public IPromise<AdServerInfo> DisplayRewardedVideoAd(string placement) =>
            new Deferred<AdServerInfo>().Resolve(new(IsRewarded: true, giveReward: true, RewardInformation(placement), name));
        public RewardedInformation RewardInformation(string placement) => new("gems", 2);
    }
}
