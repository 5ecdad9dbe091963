/*
 * Settles one promise from the network's events about one video. The constructor subscribes, so
 * the object must exist before the video is shown, as events may be raised during that call.
 * Rewarded and Closed each record their half, and whichever comes second resolves the promise. A
 * failure rejects it at once, and a close without a reward starts a limited wait.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.WaterfallAds;

/// <summary>One display of a rewarded video. It succeeds once the reward is reported and the video is closed, in either order.</summary>
sealed class SuperSonicRewardedVideo
{
    /// <summary>How long after the close the reward may still be reported.</summary>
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
        Snitch.Log("Super Sonic Rewarded Video Load");
        network.VideoRewarded += Rewarded;
        network.VideoClosed += Closed;
        network.VideoShowFailed += Failed;
        // Runs however the promise is settled. Without it, events of a later video for the same
        // placement would still reach this object.
        display.Always(() =>
        {
            network.VideoRewarded -= Rewarded;
            network.VideoClosed -= Closed;
            network.VideoShowFailed -= Failed;
        });
    }

    public IPromise<RewardedInformation> Promise => display;

    void Rewarded(string eventPlacement, RewardedInformation reward)
    {
        if (eventPlacement != placement) return;
        SuperSonicService.Log($"RewardedVideoAdRewardedEvent, placement_name: {placement}, reward_name: {reward.item}, reward_amount: {reward.amount}");
        Snitch.Log("Super Sonic Reward received");
        placementReward = reward;
        // A reward that comes before the close is only stored, and Closed resolves with it. One
        // that comes 3 seconds after the close resolves here.
        if (adClosed) display.Resolve(reward);
    }

    void Closed(string eventPlacement)
    {
        // A repeated close is ignored, so at most one wait is started.
        if (eventPlacement != placement || adClosed) return;
        SuperSonicService.Log("RewardedVideoAdClosedEvent");
        adClosed = true;
        if (placementReward != null)
        {
            Snitch.Log("Super Sonic Rewarded Video ad closed");
            display.Resolve(placementReward);
        }
        else
        {
            Snitch.Log($"Super Sonic Rewarded Video ad closed early, will reject in {GraceSeconds} seconds");
            // The host runs the wait because this class isn't a Component itself.
            host.StartRoutine(WaitForLateReward());
        }
    }

    void Failed(string eventPlacement, string reason)
    {
        if (eventPlacement != placement) return;
        SuperSonicService.Log($"RewardedVideoAdShowFailEvent, code: none, description : {reason}");
        display.Reject(new(reason));
    }

    IEnumerator WaitForLateReward()
    {
        yield return new WaitRealSeconds(GraceSeconds);
        // Still pending means that no reward came within the 5 seconds. Otherwise the promise is
        // already settled and must be left alone.
        if (display.IsPending()) display.Reject(new($"SupersonicRewardVideo: Video closed early with {GraceSeconds} second timeout"));
    }
}
