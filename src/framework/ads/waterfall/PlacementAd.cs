using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.WaterfallAds;

public enum PlacementAdType
{
    Interstitial,
    Rewarded,
}

/// <summary>
/// A place in the game where an advertisement may appear. To preload one, the ad servers are asked one after the other. The first that
/// has an advertisement also shows it.
/// </summary>
/// <param name="timeoutPerService">How long each server may take to preload, in seconds.</param>
public sealed class PlacementAd(string placement, float timeoutPerService, PlacementAdType adType)
{
    enum PlacementStatus
    {
        Idle,
        Preloading,
        Preloaded,
    }

    readonly List<PlacementAdService> placementAdServices = [];
    PlacementStatus placementStatus;

    /// <summary>The server of the last preloaded advertisement. Null if none has been preloaded yet.</summary>
    public IAdServer? AdServer { get; private set; }
    public string CurrentAdSource => AdServer?.AdServerID ?? "";

    /// <summary>Adds a server. If the placement is preloading, the new server is asked last this time; its priority counts from the next preload on.</summary>
    public void InstallPlacementAdService(PlacementAdService placementAdService)
    {
        placementAdServices.Add(placementAdService);
        Snitch.Log($"adServer installed: {placementAdService.AdServer} with priority {placementAdService.Priority} for placement '{placement}'");
        if (placementStatus == PlacementStatus.Idle) Reset();
    }

    /// <summary>Does nothing while an advertisement is loading or ready. If no server has one, there is no retry until the next call.</summary>
    public void PreloadAd()
    {
        if (placementStatus != PlacementStatus.Idle)
        {
            Log(placementStatus == PlacementStatus.Preloading ? "is already being preloaded" : "is already preloaded");
            return;
        }
        placementStatus = PlacementStatus.Preloading;
        PreloadAdUsingServiceNumber(number: 0);
    }

    public IPromise<AdServerInfo> ShowAd()
    {
        if (placementStatus == PlacementStatus.Preloading) Log("cannot show ad. Reason: Is preloading");
        if (placementStatus != PlacementStatus.Preloaded) return new Deferred<AdServerInfo>().Reject(new("Ad not available"));
        Log(adType == PlacementAdType.Rewarded ? "attempting to display rewarded" : "attempting to display interstitial");
        Reset();
        return adType == PlacementAdType.Rewarded ? AdServer!.DisplayRewardedVideoAd(placement) : AdServer!.DisplayInterstitialAd(placement);
    }

    public bool HasAd() => HasRewardVideo() || HasInterstitialAd();
    public bool HasInterstitialAd() => adType == PlacementAdType.Interstitial && AdServer?.HasInterstitialAd(placement) == true;
    public bool HasRewardVideo() => adType == PlacementAdType.Rewarded && AdServer?.HasRewardedVideoAd(placement) == true;

    /// <summary>Null for an interstitial.</summary>
    public RewardedInformation? RewardInformation() => adType == PlacementAdType.Rewarded ? AdServer?.RewardInformation(placement) : null;

    void PreloadAdUsingServiceNumber(int number)
    {
        Log($"server {number} attempt to preload.");
        if (number >= placementAdServices.Count)
        {
            Log("failed to preload. Reason: No ads available");
            Reset();
            return;
        }
        var service = placementAdServices[number];
        if (!service.FulfillsRequirements)
        {
            Log($"server {number} failed to load. Reason: Does not meet requirements");
            PreloadAdUsingServiceNumber(number + 1);
            return;
        }
        Log(adType == PlacementAdType.Rewarded ? "preloading reward" : "preloading interstitial");
        var preload = adType == PlacementAdType.Rewarded
            ? service.AdServer.PreloadRewardedVideoAd(placement, timeoutPerService)
            : service.AdServer.PreloadInterstitialAd(placement, timeoutPerService);
        preload.Done(() =>
        {
            Log($"is preloaded using service number: {number}");
            AdServer = service.AdServer;
            placementStatus = PlacementStatus.Preloaded;
        });
        preload.Fail(error =>
        {
            Log($"server {number} failed to load. Reason: {error?.Message}");
            PreloadAdUsingServiceNumber(number + 1);
        });
    }

    void Reset()
    {
        placementStatus = PlacementStatus.Idle;
        // Only while idle: a preload counts through the servers by index.
        placementAdServices.Sort(static (a, b) => a.Priority.CompareTo(b.Priority));
    }

    void Log(string text) => Snitch.Log($"PlacementAd: Placement {placement} {text}");
}
