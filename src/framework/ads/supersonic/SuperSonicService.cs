using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.WaterfallAds;

/// <summary>Follows what a network has to show and how each display ends.</summary>
public sealed class SuperSonicService : VantrelInitializableBehaviour
{
    [Inject] readonly IAdNetwork network = null!;

    Deferred? InterstitialLoaded, RewardLoaded;
    bool hasRewardedVideo;

    public bool HasInterstitialAd(string placement) => GetInitializedNetwork().IsInterstitialReady && !network.IsCapped(placement);
    public bool HasRewardedVideo(string placement) => !GetInitializedNetwork().IsCapped(placement) && hasRewardedVideo;
    public RewardedInformation? GetRewardedVideoPlacementInfo(string placement) => GetInitializedNetwork().GetReward(placement);

    /// <summary>One promise for all who wait.</summary>
    public IPromise InterstitialLoadedPromise(string placement) => LoadedPromise(ref InterstitialLoaded, HasInterstitialAd(placement));

    /// <summary>One promise for all who wait; it never fails.</summary>
    public IPromise RewardVideoLoadedPromise(string placement) => LoadedPromise(ref RewardLoaded, HasRewardedVideo(placement));

    public IPromise LoadInterstitialAd(string placement)
    {
        GetInitializedNetwork();
        var display = new Deferred();
        // The network may answer within the call that shows it.
        network.InterstitialShown += Shown;
        network.InterstitialShowFailed += Failed;
        display.Always(() =>
        {
            network.InterstitialShown -= Shown;
            network.InterstitialShowFailed -= Failed;
        });
        network.ShowInterstitial(placement);
        return display;

        void Shown(string which)
        {
            if (which == placement) display.Resolve();
        }

        void Failed(string which, string reason)
        {
            if (which == placement) display.Reject(new(reason));
        }
    }

    /// <summary>Resolves with the reward when the video is closed, and is rejected when it is closed without one.</summary>
    public IPromise<RewardedInformation> LoadRewardedVideoAd(string placement)
    {
        GetInitializedNetwork();
        var display = new SuperSonicRewardedVideo(network, placement, this);
        network.ShowRewardedVideo(placement);
        return display.Promise;
    }

    protected override void Initialized()
    {
        network.InterstitialReady += InterstitialReady;
        network.InterstitialLoadFailed += InterstitialLoadFailed;
        network.InterstitialClosed += network.LoadInterstitial;
        network.VideoAvailabilityChanged += VideoAvailabilityChanged;
        network.Begin();
        network.LoadInterstitial();
    }

    protected override void Destroyed()
    {
        network.InterstitialReady -= InterstitialReady;
        network.InterstitialLoadFailed -= InterstitialLoadFailed;
        network.InterstitialClosed -= network.LoadInterstitial;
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
        if (isAvailable) current.Resolve();
        return current;
    }

    void InterstitialReady()
    {
        if (TakePending(ref InterstitialLoaded) is { } loaded) loaded.Resolve();
    }

    void InterstitialLoadFailed(string reason)
    {
        if (TakePending(ref InterstitialLoaded) is { } loaded) loaded.Reject(new(reason));
    }

    void VideoAvailabilityChanged(bool available)
    {
        hasRewardedVideo = available;
        if (available && TakePending(ref RewardLoaded) is { } loaded) loaded.Resolve();
    }

    static Deferred? TakePending(ref Deferred? current)
    {
        var taken = current;
        if (taken?.IsPending() != true) return null;
        current = null;
        return taken;
    }
}
