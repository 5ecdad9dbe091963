/*
 * Loads advertisements through the network's library and tracks each load by its placement. A
 * preload replaces what the placement held and returns the promise of the new load. Showing uses
 * the tracked advertisement if it is ready, and otherwise rejects at once instead of waiting for
 * the load.
 */
using Kestra.Vantrel.Util.Promise;
using Kestra.Vantrel.WaterfallAds;

namespace Kestra.Vantrel.Ads;

/// <summary>Keeps one preloaded advertisement for each placement.</summary>
public sealed class AdMobService : IAdMobService
{
    internal const string AdsAreDisabled = "Ads are disabled by the injected IAdmobConfigurator";

    /// <summary>
    /// An entry exists from the start of loading, so a key alone doesn't mean that there is
    /// something to show; FindReady checks that.
    /// </summary>
    readonly Dictionary<string, PendingAd> preloadedAds = [];
    readonly IAdMobLibrary library;
    readonly AdMobSettings settings;
    readonly AdMobRequest request;

    public AdMobService(IAdMobLibrary library, AdMobSettings settings)
    {
        (this.library, this.settings) = (library, settings);
        // Shared by all loads. It must be set before the loop below, which already passes it to
        // the library.
        request = new(TagForChildDirectedTreatment: true, settings.TestDevices, new Dictionary<string, string> { ["color_bg"] = "9B30FF" });
        if (!settings.PreloadOnStart || settings.DisableAds) return;
        foreach (string placement in settings.AllPlacements) PreloadInterstitialPlacement(placement);
    }

    public IPromise PreloadInterstitialPlacement(string placement) => Preload(placement, PlacementAdType.Interstitial);
    public IPromise PreloadRewardPlacement(string placement) => Preload(placement, PlacementAdType.Rewarded);
    public bool HasAd(string placement) => FindReady(placement) != null;

    /// <summary>Shows the preloaded advertisement.</summary>
    public IPromise LoadInterstitialAd(string placement) => Show(placement, PlacementAdType.Interstitial);

    /// <summary>Shows the preloaded video.</summary>
    public IPromise<RewardedInformation> LoadRewardedVideoAd(string placement) => Show(placement, PlacementAdType.Rewarded).Then(static reward => reward != null
        ? new Deferred<RewardedInformation>().Resolve(reward) : new Deferred<RewardedInformation>().Reject(new UserClosedAdException()));

    IPromise Preload(string placement, PlacementAdType type)
    {
        // Comes before the checks, so the old advertisement is gone even if this preload is then
        // rejected.
        if (preloadedAds.Remove(placement, out var previous)) previous.Dispose();
        if (settings.DisableAds) return new Deferred().Reject(new NoAdmobPlacementException(AdsAreDisabled));
        // Nothing is stored for a placement without an ad unit, so the next Show tries to preload
        // it again.
        if (settings.AdUnitIdForPlacement(placement) is not { } adUnitId) return new Deferred().Reject(new NoAdmobPlacementException());
        Snitch.Log($"Preloading new content for placement: {placement} with ad unit id: {adUnitId}");
        var ad = preloadedAds[placement] = new(library.Load(type, adUnitId, request), type);
        return ad.Preloading;
    }

    IPromise<RewardedInformation?> Show(string placement, PlacementAdType type)
    {
        // For callers that haven't preloaded. The advertisement is usually ready only for their next request.
        if (!preloadedAds.ContainsKey(placement)) Preload(placement, type);
        if (!settings.DisableAds && FindReady(placement) is { } ad) return ad.Display();
        // An advertisement that is still loading gives the same exception as an unknown placement;
        // only disabled ads add a message.
        return new Deferred<RewardedInformation?>().Reject(settings.DisableAds ? new NoAdmobPlacementException(AdsAreDisabled) : new NoAdmobPlacementException());
    }

    PendingAd? FindReady(string placement) => preloadedAds.GetValueOrDefault(placement) is { IsReady: true } ad ? ad : null;
}
