using Kestra.Vantrel.Util.Promise;
using Kestra.Vantrel.WaterfallAds;

namespace Kestra.Vantrel.Ads;

/// <summary>Adapts <see cref="IAdMobService"/> to <see cref="IAdServer"/>.</summary>
public sealed class AdmobAdServer(IAdMobService service) : IAdServer
{
    public string AdServerID => "admob";

    public IPromise PreloadInterstitialAd(string placement, float timeout) => service.PreloadInterstitialPlacement(placement);
    public IPromise PreloadRewardedVideoAd(string placement, float timeout) => service.PreloadRewardPlacement(placement);
    public bool HasInterstitialAd(string placement) => service.HasAd(placement);
    public bool HasRewardedVideoAd(string placement) => service.HasAd(placement);

    // The service's Load methods show the advertisement that has been preloaded.
    public IPromise<AdServerInfo> DisplayInterstitialAd(string placement) => service.LoadInterstitialAd(placement).Then(
        () => new Deferred<AdServerInfo>().Resolve(new(IsRewarded: false, giveReward: false, RewardedInfo: null, AdServerID)));

    public IPromise<AdServerInfo> DisplayRewardedVideoAd(string placement) =>
        service.LoadRewardedVideoAd(placement).ThenResolveWith(reward => new AdServerInfo(IsRewarded: true, giveReward: true, reward, AdServerID));

    /// <summary>Always null: this network names the reward only once it is earned.</summary>
    public RewardedInformation? RewardInformation(string placement) => null;
}
