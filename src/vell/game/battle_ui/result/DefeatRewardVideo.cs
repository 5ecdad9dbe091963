using System.Collections;
using System.Globalization;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Ads;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Game.Tutorial;

namespace Vell.Game.BattleUi;

/// <summary>Whoever has lost may watch a video for a few coins.</summary>
public sealed class DefeatRewardVideo(
    RewardVideoModalDefeat.Factory offers, VellWaterfallAdManager adManager, TutorialTracker tutorialTracker, ProfileInterface profileInterface,
    AdTimerManager timers, World world)
{
    const VideoAdCooldownType Cooldown = VideoAdCooldownType.DefeatRewardCooldown;

    readonly FixedRewardsScriptable reward = world.Resources.Load<FixedRewardsScriptable>("ScriptableObjects/Rewards/Fixed/DefeatComfort");

    /// <summary>Offers it and waits for the end. Players who are being taught are not asked.</summary>
    /// <param name="receipts">The server's answer is added to them.</param>
    public IEnumerator Offer(List<GameProfileModificationResponse> receipts)
    {
        if (!timers.IsVideoRewardReady(Cooldown) || !tutorialTracker.IsIdle || !adManager.RewardedVideoIsAvailable(RewardVideoModalDefeat.Placement)) yield break;
        timers.ResetVideoAdRewardCooldown(Cooldown);
        var offer = offers.Create();
        offer.amount.Text = reward.CurrencyRewards[0].Amount.ToString(CultureInfo.InvariantCulture);
        var decision = new Deferred();
        offer.OnDecision += _ => decision.Resolve();
        yield return decision.ToYieldInstruction();
        if (offer.WatchedVideo is not { } video) yield break;
        var granted = profileInterface.ApplyReward(ProfileModificationReason.BattleAdWatch, new() { fixedReward = reward }, RewardVideoModalDefeat.Placement, video.AdServerID);
        yield return granted.ToYieldInstruction();
        if (granted.IsResolved()) receipts.Add(granted.Result);
    }

    /// <summary>Outlives the battle.</summary>
    public sealed class Memory
    {
        public int Defeats { get; set; }
    }
}
