using System.Collections;
using System.Globalization;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Ads;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Game.Tutorial;

namespace Vell.Game.BattleUi;

/// <summary>Offers a few coins for watching a video after a defeat.</summary>
public sealed class DefeatRewardVideo(
    RewardVideoModalDefeat.Factory offerFactory, VellWaterfallAdManager adManager, TutorialTracker tutorialTracker, ProfileInterface profileInterface,
    AdTimerManager timers, World world)
{
    const VideoAdCooldownType Cooldown = VideoAdCooldownType.DefeatRewardCooldown;

    readonly FixedRewardsScriptable reward = world.Resources.Load<FixedRewardsScriptable>("ScriptableObjects/Rewards/Fixed/DefeatComfort");

    /// <summary>Shows the offer, if one is due, and waits until it is over. Players who are in a tutorial don't get it.</summary>
    /// <param name="responses">The server's response is added to this list.</param>
    public IEnumerator Offer(List<GameProfileModificationResponse> responses)
    {
        if (!timers.IsVideoRewardReady(Cooldown) || !tutorialTracker.IsIdle || !adManager.RewardedVideoIsAvailable(RewardVideoModalDefeat.Placement)) yield break;
        timers.ResetVideoAdRewardCooldown(Cooldown);
        var offer = offerFactory.Create();
        offer.amount.Text = reward.CurrencyRewards[0].Amount.ToString(CultureInfo.InvariantCulture);
        var decision = new Deferred();
        offer.OnDecision += _ => decision.Resolve();
        yield return decision.ToYieldInstruction();
        if (offer.WatchedVideo is not { } video) yield break;
        var response = profileInterface.ApplyReward(ProfileModificationReason.BattleAdWatch, new() { fixedReward = reward }, RewardVideoModalDefeat.Placement, video.AdServerID);
        yield return response.ToYieldInstruction();
        if (response.IsResolved()) responses.Add(response.Result);
    }
}
