/*
 * Answers the calls of the ad interface on the spot, without a network or a wait. Preloading only
 * logs and resolves; it records nothing, so a display needs no earlier preload. A display looks up
 * the reward of its placement and returns it in a promise that is already resolved.
 */
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.WaterfallAds;

/// <summary>A stand-in that shows nothing: it has an advertisement for every placement, and each display succeeds at once, with its reward.</summary>
public sealed class OfflineAdServer : IAdServer
{
    readonly Dictionary<string, RewardedInformation> hardCodedRewardInfos = [];
    readonly RewardedInformation genericInfo = new("offlineReward", 1);

    public string AdServerID => "offline";

    /// <summary>Sets the reward of a placement. Can be called only once for each placement.</summary>
    public void OverrideHardcodedRewardInfo(string placement, RewardedInformation info) => hardCodedRewardInfos.Add(placement, info);

    /// <summary>
    /// The timeout has no effect, because the promise is resolved before it is returned.
    /// </summary>
    public IPromise PreloadInterstitialAd(string placement, float timeout) => Preload("interstitial", placement);
    public IPromise PreloadRewardedVideoAd(string placement, float timeout) => Preload("rewarded video", placement);
    public bool HasInterstitialAd(string placement) => true;
    public bool HasRewardedVideoAd(string placement) => true;

    public IPromise<AdServerInfo> DisplayInterstitialAd(string placement) => Display(placement, reward: null);
    public IPromise<AdServerInfo> DisplayRewardedVideoAd(string placement) => Display(placement, RewardInformation(placement));

    /// <summary>
    /// A placement without an entry of its own gets the generic reward, 1 "offlineReward". The
    /// result must not be null, or Display would take the video for an interstitial.
    /// </summary>
    public RewardedInformation RewardInformation(string placement) => hardCodedRewardInfos.GetValueOrDefault(placement, genericInfo);

    static IPromise Preload(string type, string placement)
    {
        Snitch.Log($"OFFLINE AD SERVER: Preloading {type} ad for placement '{placement}' with 0.0s delay");
        return new Deferred().Resolve();
    }

    /// <summary>
    /// The reward alone decides the kind: null means an interstitial and makes both flags false,
    /// anything else makes both true.
    /// </summary>
    IPromise<AdServerInfo> Display(string placement, RewardedInformation? reward)
    {
        Snitch.Log($"OFFLINE AD SERVER: Simulating display of {(reward == null ? "interstitial" : "rewarded video")} ad for placement '{placement}' with 0.0s delay");
        return new Deferred<AdServerInfo>().Resolve(new(IsRewarded: reward != null, giveReward: reward != null, reward, AdServerID));
    }
}
