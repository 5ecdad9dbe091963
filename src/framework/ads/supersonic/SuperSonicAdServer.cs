/*
 * Passes the calls of IAdServer on to SuperSonicService and wraps the result of each display in an
 * AdServerInfo. Preloads only wait for the service's shared promises, so the timeout isn't used.
 */
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.WaterfallAds;

/// <summary>The ad server that the game's own placements use.</summary>
public sealed class SuperSonicAdServer(SuperSonicService service) : IAdServer
{
    public string AdServerID => "supersonic";

    public IPromise PreloadInterstitialAd(string placement, float timeout) => service.InterstitialLoadedPromise(placement);
    public IPromise PreloadRewardedVideoAd(string placement, float timeout) => service.RewardVideoLoadedPromise(placement);
    public bool HasInterstitialAd(string placement) => service.HasInterstitialAd(placement);
    public bool HasRewardedVideoAd(string placement) => service.HasRewardedVideo(placement);

    // The service's Load methods show the advertisement: the network has already loaded it.
    public IPromise<AdServerInfo> DisplayInterstitialAd(string placement) =>
        service.LoadInterstitialAd(placement).ThenResolveWith(() => new AdServerInfo(IsRewarded: false, giveReward: false, RewardedInfo: null, AdServerID));

    /// <summary>
    /// The reward comes from the service's promise, which resolves only after the video is closed
    /// and its reward reported. A failed or unrewarded video rejects instead, so no AdServerInfo
    /// with giveReward set is produced for it.
    /// </summary>
    public IPromise<AdServerInfo> DisplayRewardedVideoAd(string placement) =>
        service.LoadRewardedVideoAd(placement).ThenResolveWith(reward => new AdServerInfo(IsRewarded: true, giveReward: true, reward, AdServerID));

    public RewardedInformation? RewardInformation(string placement) => service.GetRewardedVideoPlacementInfo(placement);
}
