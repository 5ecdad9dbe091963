using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.WaterfallAds;

/// <summary>Shows the advertisements of one network. A rejected promise says why. A preload may never settle.</summary>
public interface IAdServer
{
    /// <summary>Resolves when there is one to show.</summary>
    /// <param name="timeout">Seconds that the caller would like to wait at most.</param>
    IPromise PreloadInterstitialAd(string placement, float timeout);

    /// <inheritdoc cref="PreloadInterstitialAd"/>
    IPromise PreloadRewardedVideoAd(string placement, float timeout);

    bool HasInterstitialAd(string placement);
    bool HasRewardedVideoAd(string placement);
    IPromise<AdServerInfo> DisplayInterstitialAd(string placement);

    /// <summary>Rejected also when the viewer gives up before the reward is earned.</summary>
    IPromise<AdServerInfo> DisplayRewardedVideoAd(string placement);
    string AdServerID { get; }
    RewardedInformation? RewardInformation(string placement);
}
