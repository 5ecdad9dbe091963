/*
 * Runs the video offer from button to payout. OfferVideo decides during configuration whether the
 * button appears; a tap starts WatchVideo, which asks the player, plays the video and hands over
 * to DoubleRewards. That claims the reward from the server, and ShowExtraRewards adds it to the
 * counters and sends the panel back to the collecting step. The lists of currencies, pending
 * amounts and counters are matched by index throughout.
 */
using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Kestra.Vantrel.WaterfallAds;
using Vell.Game.Ads;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

// The player can watch a video to get the rewards of the battle a second time.
public sealed partial class BattleResultPanel
{
    const string adPlacementName = AdPlacement.BattleEndWinRewardVideo;

    /// <summary>Everything on the panel. Not interactable while a video is shown.</summary>
    [Authored] public CanvasGroup canvasGroup = null!;
    [Authored] public Button rewardVideoButton = null!;
    [Authored] public Label rewardVideoCurrencyRewardText = null!;

    [Inject] readonly VellWaterfallAdManager _vellAdManager = null!;
    [Inject] readonly DeclinedVideo declinedVideo = null!;
    [Inject] readonly TutorialTracker tutorialTracker = null!;
    [Inject] readonly SequencePanelService sequencePanelService = null!;
    [Inject] readonly CollectedRewards.Factory rewardsFactory = null!;

    EncounterResult encounterResult = null!;
    /// <summary>
    /// Set by Configure and stripped of zero amounts by ShowCurrencies. Holds the full earnings,
    /// whether collected or not.
    /// </summary>
    List<Currency> earnedCurrencies = [];
    Routine? videoRoutine;

    /// <summary>Whether the player has watched the video. That is possible once per battle.</summary>
    public bool AdAccepted { get; private set; }

    /// <summary>Called when the player taps <see cref="rewardVideoButton"/>. Lets the player watch the video, unless that has already happened.</summary>
    public void ViewedRewardVideo()
    {
        // AdAccepted is set only once the server has granted the reward, so after a refusal or a
        // failed video the button can be tapped again.
        if (videoRoutine is not { IsRunning: true } && !AdAccepted) StartRoutine(ref videoRoutine, WatchVideo());
    }

    void OfferVideo()
    {
        // Relies on Configure having set tutorialLens and run ShowCurrencies before this.
        bool isOffered = IsVictory && earnedCurrencies.Count > 0 && tutorialLens == null && tutorialTracker.GetActiveBeg<TutorialBegCompleteWorldMapEncounter>() == null
            && _vellAdManager.RewardedVideoIsAvailable(adPlacementName);
        rewardVideoButton.Object.SetActive(isOffered);
        // PresentExperience enables the button after the experience animations, and
        // CollectCurrency disables it while coins are counted.
        rewardVideoButton.Interactable = false;
        rewardVideoCurrencyRewardText.Text = string.Join('\n',
            earnedCurrencies.Where(static currency => currency.Amount > 0).Select(static currency => $"+{Numbers.Format(currency.Amount)}<style={currency.Type}></style>"));
    }

    IEnumerator WatchVideo()
    {
        var choice = sequencePanelService.RewardedVideoSequenceBattleDoubler(this, earnedCurrencies);
        yield return choice.ToYieldInstruction();
        if (!choice.IsResolved())
        {
            declinedVideo.Remember();
            yield break;
        }

        // Blocks taps until the server has answered too, because DoubleRewards is awaited before
        // the panel is released. A failed video also reaches the release below.
        canvasGroup.Interactable = false;
        var video = _vellAdManager.DisplayRewardedPlacement(adPlacementName, ProfileModificationReason.BattleAdWatch);
        yield return video.ToYieldInstruction();
        if (video.IsResolved()) yield return DoubleRewards(video.Result);
        else Snitch.Log("BattleResultPanel: ViewedRewardVideo: Video Failed: " + video.Error?.Message);
        canvasGroup.Interactable = true;
    }

    IEnumerator DoubleRewards(AdServerInfo video)
    {
        // The displayed totals must not change before the new currency has been collected.
        var freezeLenses = floatingCurrencyRewards.ConvertAll(pending => gameHud.RequestCurrencyFreezeLens(pending.Type));
        var encounter = encounterResult.EncounterInstance;
        // The left team is described as the winner because the video is offered only after a
        // victory.
        var rewardInfo = new EncounterRewardInfo { Aliens = [.. encounter.LeftTeam.Describe(didWin: true), .. encounter.RightTeam.Describe(didWin: false)] };
        var response = profileInterface.ApplyBattleEndAdWatch(encounterResult, rewardInfo, adPlacementName, video.AdServerID);
        yield return response.ToYieldInstruction();
        // If the claim fails, the amounts and the button stay as they were, and only the freeze
        // below is lifted.
        if (response.IsResolved())
        {
            AdAccepted = true;
            _vellAdManager.PreloadPlacement(adPlacementName);
            rewardVideoButton.Object.SetActive(false);
            ShowExtraRewards(rewardsFactory.Create([response.Result]));
            Snitch.Log("BattleResultPanel: ViewedRewardVideo: Promise done");
        }
        // Must come after ShowExtraRewards, which puts the new amounts on hold; otherwise the
        // totals would jump before the player collects.
        freezeLenses.FlushLenses();
    }

    void ShowExtraRewards(CollectedRewards extraRewards)
    {
        for (int i = 0; i < floatingCurrencyRewards.Count; i++)
        {
            var pending = floatingCurrencyRewards[i];
            // A currency that the video did not add to counts as 0.
            int extraAmount = extraRewards.collectedCurrencyReward.Find(currency => currency.Type == pending.Type)?.Amount ?? 0;
            earnedCurrencies[i].Amount += extraAmount;
            // With 50 pending and 50 extra, 100 is held and shown. If the first 50 were already
            // collected, 0 is pending, so only the extra 50 is shown, while earnedCurrencies still
            // rises to 100.
            pending.Hold(pending.Amount + extraAmount);
            rewardComps[i].Configure(new(pending.Type, pending.Amount));
        }
        foreach (var visualizer in activeVisualizers) visualizer.ShowAddedExperience(extraRewards.collectedXpRewards);
        // Applies even if the player had collected before, so that the next tap collects the extra
        // amount.
        SetPanelState(BattleResultPanelState.WaitingToCollectCurrency);
    }
}
