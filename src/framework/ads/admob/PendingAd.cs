using Kestra.Vantrel.Util.Promise;
using Kestra.Vantrel.WaterfallAds;

namespace Kestra.Vantrel.Ads;

/// <summary>The next advertisement of a placement. Disposing it rejects its pending promises and unsubscribes from the network's events.</summary>
sealed class PendingAd : IDisposable
{
    readonly Deferred preloading = new();
    readonly Deferred<RewardedInformation?> displaying = new();
    readonly IAdMobAd ad;
    readonly PlacementAdType type;
    RewardedInformation? reward;

    public PendingAd(IAdMobAd ad, PlacementAdType type)
    {
        (this.ad, this.type) = (ad, type);
        ad.Loaded += Loaded;
        ad.FailedToLoad += FailedToLoad;
        ad.LeavingApplication += Tapped;
        ad.Closed += Closed;
        ad.Rewarded += Rewarded;
        if (ad.IsLoaded) Loaded();
    }

    public IPromise Preloading => preloading;
    public bool IsReady => preloading.IsResolved() && !IsDisplayed;
    public bool IsDisplayed { get; private set; }

    /// <summary>Resolves with the reward when a video closes, or with null when an interstitial is tapped. Rejected if it closes without either.</summary>
    public IPromise<RewardedInformation?> Display()
    {
        IsDisplayed = true;
        ad.Show();
        return displaying;
    }

    public void Dispose()
    {
        ad.Loaded -= Loaded;
        ad.FailedToLoad -= FailedToLoad;
        ad.LeavingApplication -= Tapped;
        ad.Closed -= Closed;
        ad.Rewarded -= Rewarded;
        if (preloading.IsPending()) preloading.Reject(new("Another advertisement is being loaded instead"));
        if (displaying.IsPending()) displaying.Reject(new("Another advertisement is being loaded instead"));
    }

    void Loaded()
    {
        if (preloading.IsPending()) preloading.Resolve();
    }

    void FailedToLoad(string reason)
    {
        if (preloading.IsPending()) preloading.Reject(new(reason));
    }

    void Rewarded(RewardedInformation earnedReward) => reward = earnedReward;

    void Tapped()
    {
        if (type == PlacementAdType.Interstitial && displaying.IsPending()) displaying.Resolve(null);
    }

    void Closed()
    {
        if (!displaying.IsPending()) return;
        if (reward != null) displaying.Resolve(reward);
        // Includes interstitials: they succeed only when they are tapped.
        else displaying.Reject(new UserClosedAdException());
    }
}

public sealed class UserClosedAdException() : Exception("User closed ad");
