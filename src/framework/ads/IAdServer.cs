using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.WaterfallAds;

/// <summary>The advertisements of one network. The error of a rejected promise says what went wrong. The promise of a preload may never settle.</summary>
public interface IAdServer
{
    /// <summary>Resolves once an advertisement is ready to be shown.</summary>
    /// <param name="timeout">The longest that the caller wants to wait, in seconds. A server may ignore it.</param>
    IPromise PreloadInterstitialAd(string placement, float timeout);

    /// <inheritdoc cref="PreloadInterstitialAd"/>
    IPromise PreloadRewardedVideoAd(string placement, float timeout);

    bool HasInterstitialAd(string placement);
    bool HasRewardedVideoAd(string placement);
    IPromise<AdServerInfo> DisplayInterstitialAd(string placement);

    /// <summary>Also rejected when the viewer closes the video before earning the reward.</summary>
    IPromise<AdServerInfo> DisplayRewardedVideoAd(string placement);
    string AdServerID { get; }

    /// <summary>Returns the reward for watching a video. Null if the network doesn't tell it in advance.</summary>
    RewardedInformation? RewardInformation(string placement);
}
