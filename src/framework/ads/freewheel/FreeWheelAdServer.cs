using Kestra.Vantrel.Util.Promise;
using static Kestra.Vantrel.WaterfallAds.FreeWheelMessages;

namespace Kestra.Vantrel.WaterfallAds;

/// <summary>Shows that network's videos. It has one request and one show at a time, whatever the placements.</summary>
public sealed class FreeWheelAdServer : IAdServer
{
    readonly IFreeWheelPlugin plugin;
    readonly FreeWheelSettings settings;
    Deferred? preloading;
    Deferred<AdServerInfo>? showing;

    public FreeWheelAdServer(IFreeWheelPlugin plugin, FreeWheelSettings settings)
    {
        (this.plugin, this.settings) = (plugin, settings);
        foreach (var (key, value) in settings.KeyValuePairs) plugin.AddKVP(key, value);
        plugin.Message += OnFreeWheelMessage;
    }

    public string AdServerID => "freewheel";

    public IPromise PreloadInterstitialAd(string placement, float timeout) => RequestAds();
    public IPromise PreloadRewardedVideoAd(string placement, float timeout) => RequestAds();
    public bool HasInterstitialAd(string placement) => plugin.IsReadyToPlayAds();
    public bool HasRewardedVideoAd(string placement) => plugin.IsReadyToPlayAds();
    public IPromise<AdServerInfo> DisplayInterstitialAd(string placement) => ShowAds();
    public IPromise<AdServerInfo> DisplayRewardedVideoAd(string placement) => ShowAds();

    /// <summary>This network knows no rewards.</summary>
    public RewardedInformation? RewardInformation(string placement) => null;

    Deferred RequestAds()
    {
        if (preloading?.IsPending() == true) return preloading;
        var requested = preloading = new();
        var screen = World.Current.Screen;
        plugin.SetServerInfo(
            settings.ServerURL, settings.NetworkID, settings.Profile, settings.SiteSection, settings.VideoAssetID, screen.Width, screen.Height);
        plugin.RequestAds();
        return requested;
    }

    Deferred<AdServerInfo> ShowAds()
    {
        if (showing?.IsPending() == true) return showing;
        var shown = showing = new();
        plugin.ShowAds();
        return shown;
    }

    void OnFreeWheelMessage(string message)
    {
        Snitch.Log("FW: callback: " + message);
        switch (message)
        {
            case kSlotLoaded:
                if (preloading?.IsPending() == true) preloading.Resolve();
                break;
            case kRequestFailed:
                RejectRequest("Ad failed to load");
                break;
            case kShowEnded:
                FinishShow();
                break;
            case kRequestStarted or kRequestEnded or kShowStarted or kShowCompleted or kError:
                break;
            default:
                Snitch.LogError("Unknown FreeWheel callback: " + message);
                break;
        }
    }

    void FinishShow()
    {
        RejectRequest("Ad has already finished showing. Rejecting!");
        preloading = null;
        var shown = showing;
        showing = null;
        if (shown?.IsPending() == true) shown.Resolve(new(false, false, null, AdServerID));
    }

    void RejectRequest(string reason)
    {
        if (preloading?.IsPending() == true) preloading.Reject(new(reason));
    }
}
