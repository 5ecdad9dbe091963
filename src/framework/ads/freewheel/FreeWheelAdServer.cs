/*
 * Turns the plugin's text messages into promises. RequestAds and ShowAds each store a new promise
 * and then call the plugin, and OnFreeWheelMessage later settles the stored one. A loaded slot or
 * a failed request settles the preload, and the end of a show settles the display and clears both
 * fields. Placement names and timeouts don't reach the plugin.
 */
using Kestra.Vantrel.Util.Promise;
using static Kestra.Vantrel.WaterfallAds.FreeWheelMessages;

namespace Kestra.Vantrel.WaterfallAds;

/// <summary>Shows this network's videos. All placements share one request and one display at a time.</summary>
public sealed class FreeWheelAdServer : IAdServer
{
    readonly IFreeWheelPlugin plugin;
    readonly FreeWheelSettings settings;
    Deferred? preloading;
    Deferred<AdServerInfo>? showing;

    public FreeWheelAdServer(IFreeWheelPlugin plugin, FreeWheelSettings settings)
    {
        (this.plugin, this.settings) = (plugin, settings);
        // Added once, before any request can be made; RequestAds sends only the server and screen
        // details.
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

    /// <summary>Always null: this network has no rewards.</summary>
    public RewardedInformation? RewardInformation(string placement) => null;

    Deferred RequestAds()
    {
        // A caller that arrives during a request gets the same promise, and the plugin isn't asked
        // again. Once that promise is settled, the next call starts a new request.
        if (preloading?.IsPending() == true) return preloading;
        var request = preloading = new();
        var screen = World.Current.Screen;
        plugin.SetServerInfo(
            settings.ServerURL, settings.NetworkID, settings.Profile, settings.SiteSection, settings.VideoAssetID, screen.Width, screen.Height);
        plugin.RequestAds();
        return request;
    }

    Deferred<AdServerInfo> ShowAds()
    {
        if (showing?.IsPending() == true) return showing;
        // Stored before the plugin is called, so that a message raised during the call finds it.
        // The local variable still holds the promise to return if FinishShow has cleared the field
        // by then.
        var display = showing = new();
        plugin.ShowAds();
        return display;
    }

    void OnFreeWheelMessage(string message)
    {
        Snitch.Log("FW: callback: " + message);
        switch (message)
        {
            case kSlotLoaded:
                // A repeated message, or one that arrives when no request is pending, is ignored.
                if (preloading?.IsPending() == true) preloading.Resolve();
                break;
            case kRequestFailed:
                RejectRequest("Ad failed to load");
                break;
            case kShowEnded:
                FinishShow();
                break;
            // Need no action: kShowEnded follows every show, even a failed one.
            case kRequestStarted or kRequestEnded or kShowStarted or kShowCompleted or kError:
                break;
            default:
                Snitch.LogError("Unknown FreeWheel callback: " + message);
                break;
        }
    }

    void FinishShow()
    {
        // Ends a request that is still pending, so that the next preload starts a new one.
        RejectRequest("Ad has already finished showing. Rejecting!");
        preloading = null;
        var display = showing;
        // Cleared before the promise resolves: a callback that starts another show at once stores
        // its own promise here, and clearing the field afterwards would lose it.
        showing = null;
        if (display?.IsPending() == true) display.Resolve(new(IsRewarded: false, giveReward: false, RewardedInfo: null, AdServerID));
    }

    void RejectRequest(string reason)
    {
        if (preloading?.IsPending() == true) preloading.Reject(new(reason));
    }
}
