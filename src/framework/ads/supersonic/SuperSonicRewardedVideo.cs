using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.WaterfallAds;

/// <summary>One display of a rewarded video: it needs the reward and the close, in either order.</summary>
sealed class SuperSonicRewardedVideo
{
    /// <summary>A reward may be reported so long after the close.</summary>
    const float GraceSeconds = 5;

    readonly Deferred<RewardedInformation> display = new();
    readonly string placement;
    readonly Component host;
    RewardedInformation? placementReward;
    bool adClosed;

    public SuperSonicRewardedVideo(IAdNetwork network, string placement, Component host)
    {
        this.placement = placement;
        this.host = host;
        network.VideoRewarded += Rewarded;
        network.VideoClosed += Closed;
        network.VideoShowFailed += Failed;
        display.Always(() =>
        {
            network.VideoRewarded -= Rewarded;
            network.VideoClosed -= Closed;
            network.VideoShowFailed -= Failed;
        });
    }

    public IPromise<RewardedInformation> Promise => display;

    void Rewarded(string which, RewardedInformation reward)
    {
        if (which != placement) return;
        placementReward = reward;
        if (adClosed) display.Resolve(reward);
    }

    void Closed(string which)
    {
        if (which != placement || adClosed) return;
        adClosed = true;
        if (placementReward != null) display.Resolve(placementReward);
        else host.StartRoutine(WaitForLateReward());
    }

    void Failed(string which, string reason)
    {
        if (which == placement) display.Reject(new(reason));
    }

    IEnumerator WaitForLateReward()
    {
        yield return new WaitRealSeconds(GraceSeconds);
        if (display.IsPending()) display.Reject(new($"SupersonicRewardVideo: Video closed early with {GraceSeconds} second timeout"));
    }
}
