using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.WaterfallAds;

/// <summary>Tracks which advertisements a network has ready, and reports the result of each display.</summary>
public sealed class SuperSonicService : VantrelInitializableBehaviour
{
    [Inject] readonly IAdNetwork network = null!;

    /// <summary>The promise that all waiting callers share. Null if there is none.</summary>
    Deferred? InterstitialLoaded, RewardLoaded;
    bool hasRewardedVideo;

    public bool HasInterstitialAd(string placement) => GetInitializedNetwork().IsInterstitialReady && !network.IsCapped(placement);
    public bool HasRewardedVideo(string placement) => !GetInitializedNetwork().IsCapped(placement) && hasRewardedVideo;

    public RewardedInformation? GetRewardedVideoPlacementInfo(string placement)
    {
        Log("Getting Reward Video Placement Info");
        return GetInitializedNetwork().GetReward(placement);
    }

    /// <summary>All waiting callers share one promise.</summary>
    public IPromise InterstitialLoadedPromise(string placement) => LoadedPromise(ref InterstitialLoaded, HasInterstitialAd(placement));

    /// <summary>All waiting callers share one promise, which is never rejected.</summary>
    public IPromise RewardVideoLoadedPromise(string placement) => LoadedPromise(ref RewardLoaded, HasRewardedVideo(placement));

    /// <summary>Shows an interstitial. Resolves as soon as it is visible.</summary>
    public IPromise LoadInterstitialAd(string placement)
    {
        GetInitializedNetwork();
        Log($"Load Interstitial Ad for Placement: {placement}");
        var display = new Deferred();
        // Subscribes first: the network may raise these events during ShowInterstitial.
        network.InterstitialShown += Shown;
        network.InterstitialShowFailed += Failed;
        display.Always(() =>
        {
            network.InterstitialShown -= Shown;
            network.InterstitialShowFailed -= Failed;
        });
        Snitch.Log("SuperSonic Interstitial: Displaying Interstial Ad");
        network.ShowInterstitial(placement);
        return display;

        void Shown(string eventPlacement)
        {
            if (eventPlacement != placement) return;
            Log("InterstitialShowSuccessEvent");
            display.Resolve();
        }

        void Failed(string eventPlacement, string reason)
        {
            if (eventPlacement != placement) return;
            Log($"InterstitialShowFailEvent, code: none, description : {reason}");
            display.Reject(new(reason));
        }
    }

    /// <summary>Shows a video. Resolves with the reward once it is closed. Rejected if the video fails or is closed without a reward.</summary>
    public IPromise<RewardedInformation> LoadRewardedVideoAd(string placement)
    {
        GetInitializedNetwork();
        Log($"Load Rewarded Video Ad for Placement: {placement}");
        var display = new SuperSonicRewardedVideo(network, placement, this);
        display.Promise.Done(static () => Log("Rewarded Video finished")).Fail(static _ => Log("Rewarded Video failed"));
        network.ShowRewardedVideo(placement);
        return display.Promise;
    }

    internal static void Log(string text) => Snitch.Log($"SuperSonicService: {text}");

    protected override void Initialized()
    {
        network.InterstitialReady += InterstitialReady;
        network.InterstitialLoadFailed += InterstitialLoadFailed;
        network.InterstitialClosed += InterstitialClosed;
        network.VideoAvailabilityChanged += VideoAvailabilityChanged;
        network.Begin();
        network.LoadInterstitial();
    }

    protected override void Destroyed()
    {
        network.InterstitialReady -= InterstitialReady;
        network.InterstitialLoadFailed -= InterstitialLoadFailed;
        network.InterstitialClosed -= InterstitialClosed;
        network.VideoAvailabilityChanged -= VideoAvailabilityChanged;
    }

    IAdNetwork GetInitializedNetwork()
    {
        Initialize();
        return network;
    }

    static Deferred LoadedPromise(ref Deferred? current, bool isAvailable)
    {
        if (current != null) return current;
        current = new();
        // A promise that is resolved here stays the current one. All later preloads then succeed at once, even if nothing is loaded. Only
        // HasInterstitialAd and HasRewardedVideo tell whether there is an advertisement.
        if (isAvailable) current.Resolve();
        return current;
    }

    void InterstitialReady()
    {
        Log("InterstitialReadyEvent");
        if (TakePending(ref InterstitialLoaded) is { } deferred) deferred.Resolve();
    }

    void InterstitialLoadFailed(string reason)
    {
        Log($"InterstitialLoadFailedEvent, code: none, description : {reason}");
        if (TakePending(ref InterstitialLoaded) is { } deferred) deferred.Reject(new(reason));
    }

    void InterstitialClosed()
    {
        Log("InterstitialAdClosedEvent");
        network.LoadInterstitial();
    }

    void VideoAvailabilityChanged(bool isAvailable)
    {
        Log($"VideoAvailabilityChangedEvent, Change to: {isAvailable}");
        hasRewardedVideo = isAvailable;
        if (isAvailable && TakePending(ref RewardLoaded) is { } deferred) deferred.Resolve();
    }

    static Deferred? TakePending(ref Deferred? current)
    {
        var pending = current;
        if (pending?.IsPending() != true) return null;
        current = null;
        return pending;
    }
}
