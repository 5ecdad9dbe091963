using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Services;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <summary>
/// Victory or defeat: what the aliens learned and what was earned. Each tap leads on, and where there is nothing to lead on to, it hurries.
/// </summary>
public sealed partial class BattleResultPanel : SequencePanel
{
    internal const string Template = "Prefabs/UI/BattleResultPanel";
    const float BetweenVisualizers = .5f, PassiveSilence = -80, DarkestOverlay = .8f;

    /// <summary>Copied for each alien into the holder with its number.</summary>
    [Authored] public ExpVisualizerComp torkExpVisualizerTemplate = null!;
    [Authored] public List<Transform> torkExpVisuzlicerHolders = [];
    [Authored] public SceneObject expAreaHandle = null!;

    /// <summary>Around the aliens and, below them, the currencies.</summary>
    [Authored] public UIRect gains = null!;

    /// <summary>The first currency's counter, and the pattern for the others.</summary>
    [Authored] public CoinRewardCurrencyComp coinRewardCompTemplate = null!;
    [Authored] public float waitBetweenCoinAnimations = .5f;
    [Authored] public Label InstructionText = null!;

    /// <summary>Darkens the panel when it has done its part.</summary>
    [Authored] public RawImage Overlay = null!;

    /// <summary>Everything that has no use of its own: a tap on it leads on.</summary>
    [Authored] internal Button ground = null!;
    [Authored] public BattleResultPanelInfo VictoryInfo = null!, DefeatInfo = null!;

    [Inject] readonly IReadableInventory inventory = null!;
    [Inject] readonly InventoryUI inventoryUI = null!;
    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly GameHud gameHud = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly MatchSoundManager matchSoundManager = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;

    readonly List<ExpVisualizerComp> activeVisualizers = [];
    readonly List<MutableLens<ISelectableElement>> shownAliens = [];
    readonly List<CoinRewardCurrencyComp> rewardComps = [];

    /// <summary>In the order of the counters.</summary>
    readonly List<PendingCurrency> floatingCurrencyRewards = [];
    FloatLens? muteGameplayPassiveSoundLens;

    public BattleResultPanelState State { get; private set; }
    public bool IsVictory { get; private set; }

    /// <summary>Everything has been shown; the player may go on.</summary>
    public bool IsWaiting => State is BattleResultPanelState.WaitingToCollectCurrency or BattleResultPanelState.WaitingToFinish;

    /// <summary>How much faster than usual everything here runs.</summary>
    internal float Speed => speedMultiplier;

    public void Configure(bool isVictory, CollectedRewards collectedRewards, EncounterResult encounterResult, BattleResultTutorialLens? tutorialLens)
    {
        Initialize();
        (IsVictory, this.encounterResult, earnedCurrencies) = (isVictory, encounterResult, collectedRewards.collectedCurrencyReward);
        VictoryInfo.Object.SetActive(isVictory);
        DefeatInfo.Object.SetActive(!isVictory);
        (isVictory ? VictoryInfo : DefeatInfo).Show(encounterResult.EncounterInstance);
        if (isVictory) matchSoundManager.PlayVictoryMusic();
        else matchSoundManager.PlayDefeatMusic();
        ShowCurrencies();
        if (!encounterResult.EncounterInstance.HasBeatenBefore) this.tutorialLens = tutorialLens;
        OfferVideo();
        ShowAliens(collectedRewards.collectedXpRewards);
        StartRoutine(PresentExperience());
        StartRoutine(PlayMusicAfterFanfare());
    }

    /// <summary>The player taps on the panel.</summary>
    public void AdvanceResultPanel()
    {
        switch (State)
        {
            case BattleResultPanelState.WaitingToCollectCurrency:
                SetPanelState(BattleResultPanelState.CollectingCurrency);
                StartRoutine(CollectCurrency());
                break;
            case BattleResultPanelState.WaitingToFinish when IsTeaching:
                hasDeclined = true;
                SetPanelState(State);
                break;
            case BattleResultPanelState.Finishing:
                break;
            case BattleResultPanelState.WaitingToFinish:
                SetPanelState(BattleResultPanelState.Finishing);
                StartRoutine(Finish());
                break;
            default:
                SpeedUp();
                break;
        }
    }

    public void SetPanelState(BattleResultPanelState toState)
    {
        State = toState;
        // The tap that collects the coins doesn't leave with its second half, past all that is still on offer.
        if (toState == BattleResultPanelState.WaitingToFinish) ground.IgnoreSecondTap();
        string? key = toState switch
        {
            BattleResultPanelState.WaitingToCollectCurrency when IsTeaching && hasTorkReadyToLevel => "level_up",
            BattleResultPanelState.WaitingToFinish when IsTeaching => "level_up",
            BattleResultPanelState.WaitingToCollectCurrency => "tap_to_collect",
            BattleResultPanelState.CollectingCurrency => "collecting",
            BattleResultPanelState.WaitingToFinish => "tap_to_finish",
            _ => null,
        };
        InstructionText.Text = key == null ? "" : localizationHelper.GetLocalizedString("panel_battleresult_instruction_" + key, "menu");
    }

    protected override void Initialized()
    {
        base.Initialized();
        torkExpVisualizerTemplate.Object.SetActive(false);
        rewardComps.Add(coinRewardCompTemplate);
        muteGameplayPassiveSoundLens = audioPlayer.RequestGameplayPassiveVolLens();
        muteGameplayPassiveSoundLens.Value = PassiveSilence;
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        Object.GameplayDestroy();
    }

    protected override void Destroyed()
    {
        LensUtilities.FlushLens(ref muteGameplayPassiveSoundLens);
        shownAliens.FlushLenses();
    }

    /// <summary>The aliens learn one after the other.</summary>
    IEnumerator PresentExperience()
    {
        while (!IsFullyActive) yield return null;
        gameHud.RequestLens(99, isVisible: true, IsInteractable: false);
        SetPanelState(BattleResultPanelState.VisualizeXP);
        var learning = new List<IPromise>();
        foreach (var visualizer in activeVisualizers)
        {
            if (learning.Count > 0) yield return RunFor(BetweenVisualizers);
            learning.Add(visualizer.StartAnimation());
        }
        while (learning.Exists(static promise => promise.IsPending())) yield return null;
        rewardVideoButton.Interactable = true;
        if (tutorialLens != null) StartRoutine(ref panelTutorialRoutine, TeachLevelUp(tutorialLens));
        SetPanelState(rewardComps.Count > 0 ? BattleResultPanelState.WaitingToCollectCurrency : BattleResultPanelState.WaitingToFinish);
    }

    /// <summary>Each total is let go as its counter starts, so that the amount leaves here as it arrives there.</summary>
    IEnumerator CollectCurrency()
    {
        rewardVideoButton.Interactable = false;
        IPromise? last = null;
        for (int i = 0; i < rewardComps.Count; i++)
        {
            floatingCurrencyRewards[i].Hold(0);
            last = rewardComps[i].StartCoinAnimation(UserInterfaceConstants.CurrencyAnimationSpeed);
            yield return RunFor(waitBetweenCoinAnimations);
        }
        while (last is { } promise && promise.IsPending()) yield return null;
        rewardVideoButton.Interactable = true;
        SetPanelState(BattleResultPanelState.WaitingToFinish);
    }

    /// <summary>What comes next may begin at once, over the darkening panel.</summary>
    IEnumerator Finish()
    {
        // The hurry ends here, or the screens that follow would rush by, and with them a new alien.
        LensConfig?.SetActive(false);
        // Nothing is bought here any more.
        canvasGroup.Interactable = false;
        TapPanel();
        for (float alpha = 0; alpha < DarkestOverlay;)
        {
            alpha = Math.Min(DarkestOverlay, alpha + World.Time.Delta * UserInterfaceConstants.CurrencyAnimationSpeed * speedMultiplier);
            Overlay.Color = Palette.Night.WithAlpha(alpha);
            yield return null;
        }
    }

    /// <summary>Quiet music for as long as the player stays.</summary>
    IEnumerator PlayMusicAfterFanfare()
    {
        // The fanfare takes a few frames to load.
        yield return new WaitRealSeconds(1);
        while (audioPlayer.IsMusicPlaying) yield return null;
        matchSoundManager.PlayResultMusic();
    }

    public sealed class Factory(Instantiator instantiator)
    {
        readonly LensManager<BattleResultTutorialLens> tutorialLenses = new();

        /// <summary>Reads the panel's pictures, so that it opens with all of them.</summary>
        public static void Prepare(World world)
        {
            foreach (var image in world.Resources.Load<SceneObject>(Template).GetAllInChildren<Image>(includeInactive: true))
                if (image.Sprite is { } picture) world.Renderers.Prepare(picture.Texture);
        }

        public BattleResultPanel Create(bool isVictory, CollectedRewards collectedRewards, EncounterResult encounterResult)
        {
            var panel = instantiator.Copy<BattleResultPanel>(Template);
            panel.Configure(isVictory, collectedRewards, encounterResult, tutorialLenses.TypedLenses.FirstOrDefault());
            return panel;
        }

        /// <summary>As long as the lens lives, the panel teaches how aliens grow, unless the bout had been won before.</summary>
        public BattleResultTutorialLens RequestTutorial(string panelAppearDialogue)
        {
            var lens = tutorialLenses.CreateLens();
            lens.LoadLens(panelAppearDialogue);
            return lens;
        }
    }
}
