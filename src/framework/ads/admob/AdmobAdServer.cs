using Kestra.Vantrel.Util.Promise;
using Kestra.Vantrel.WaterfallAds;

namespace Kestra.Vantrel.Ads;

/// <summary>Shows what is booked with that network; of each placement it holds one advertisement ready.</summary>
public sealed class AdmobAdServer(IAdMobLibrary library, AdMobSettings settings) : IAdServer
{
    readonly Dictionary<string, PendingAd> pendingPlacements = [];

    readonly AdMobRequest request = new(
        TagForChildDirectedTreatment: true, settings.TestDevices, new Dictionary<string, string> { ["color_bg"] = "9B30FF" });

    public string AdServerID => "admob";

    public IPromise PreloadInterstitialAd(string placement, float timeout) => Preload(placement, PlacementAdType.Interstitial);
    public IPromise PreloadRewardedVideoAd(string placement, float timeout) => Preload(placement, PlacementAdType.Rewarded);
    public bool HasInterstitialAd(string placement) => FindReady(placement) != null;
    public bool HasRewardedVideoAd(string placement) => FindReady(placement) != null;
    public IPromise<AdServerInfo> DisplayInterstitialAd(string placement) => Display(placement);
    public IPromise<AdServerInfo> DisplayRewardedVideoAd(string placement) => Display(placement);

    /// <summary>Known only when it is earned.</summary>
    public RewardedInformation? RewardInformation(string placement) => null;

    IPromise Preload(string placement, PlacementAdType type)
    {
        if (pendingPlacements.Remove(placement, out var old)) old.Dispose();
        if (settings.AdUnitIdForPlacement(placement) is not { } unit) return new Deferred().Reject(new NoAdmobPlacementException());
        Snitch.Log($"Preloading new content for placement: {placement}");
        var pending = pendingPlacements[placement] = new(library.Load(type, unit, request), type);
        return pending.Preloading;
    }

    IPromise<AdServerInfo> Display(string placement) => FindReady(placement) is { } ready
        ? ready.Display().ThenResolveWith(reward => new AdServerInfo(reward != null, reward != null, reward, AdServerID))
        : new Deferred<AdServerInfo>().Reject(new NoAdmobPlacementException());

    PendingAd? FindReady(string placement) => pendingPlacements.GetValueOrDefault(placement) is { IsReady: true } ready ? ready : null;
}

public sealed class NoAdmobPlacementException() : Exception("No admob placement available");
