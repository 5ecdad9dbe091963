using System.Collections;
using System.Globalization;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;
using Vell.Game.Ads;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Tutorial;

namespace Vell.Game.BattleUi;

/// <summary>Whoever has lost may watch a video for a few coins.</summary>
public sealed class DefeatComfort(
    RewardVideoModalDefeat.Factory offers, VellWaterfallAdManager adManager, TutorialTracker tutorialTracker, ProfileInterface profileInterface,
    ITimeService timeService, DefeatComfort.Memory memory, World world)
{
    /// <summary>A row of defeats is bad enough without a question after each.</summary>
    static readonly TimeSpan Pause = TimeSpan.FromMinutes(20);

    readonly FixedRewardsScriptable reward = world.Resources.Load<FixedRewardsScriptable>("ScriptableObjects/Rewards/Fixed/DefeatComfort");

    /// <summary>Offers it and waits for the end. Players who are being taught are not asked.</summary>
    /// <param name="receipts">The server's answer is added to them.</param>
    public IEnumerator Offer(List<GameProfileModificationResponse> receipts)
    {
        if (timeService.CurrentGlobalUTCDateTime < memory.AsksAgain || !tutorialTracker.IsFree || !adManager.RewardedVideoIsAvailable(RewardVideoModalDefeat.Placement)) yield break;
        memory.AsksAgain = timeService.CurrentGlobalUTCDateTime + Pause;
        var offer = offers.Create();
        offer.amount.Text = reward.CurrencyRewards[0].Amount.ToString(CultureInfo.InvariantCulture);
        var decision = new Deferred();
        offer.OnDecision += _ => decision.Resolve();
        yield return decision.ToYieldInstruction();
        if (offer.Seen is not { } video) yield break;
        var granted = profileInterface.ApplyReward(ProfileModificationReason.BattleAdWatch, new() { fixedReward = reward }, RewardVideoModalDefeat.Placement, video.AdServerID);
        yield return granted.ToYieldInstruction();
        if (granted.IsResolved()) receipts.Add(granted.Result);
    }

    /// <summary>Outlives the battle.</summary>
    public sealed class Memory
    {
        public DateTime AsksAgain { get; set; }
        public int Defeats { get; set; }
    }
}
