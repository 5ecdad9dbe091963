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
/// The result of a battle: victory or defeat, the experience of the aliens, and the currencies. Each tap goes on to the next step; while an
/// animation runs, it speeds that up instead.
/// </summary>
public sealed partial class BattleResultPanel : SequencePanel
{
    internal const string Template = "Prefabs/UI/BattleResultPanel";

    /// <summary>The seconds between the animations of two aliens.</summary>
    const float VisualizerInterval = .5f;

    /// <summary>In decibels. Silences the sounds of the board while the panel is shown.</summary>
    const float MutedVolume = -80;
    const float MaxOverlayAlpha = .8f;

    /// <summary>Copied for each alien, into the holder with the same index.</summary>
    [Authored] public ExpVisualizerComp torkExpVisualizerTemplate = null!;
    [Authored] public List<Transform> torkExpVisuzlicerHolders = [];
    [Authored] public SceneObject expAreaHandle = null!;

    /// <summary>The box around the aliens and the currencies below them.</summary>
    [Authored] public UIRect gains = null!;

    /// <summary>The counter of the first currency. Copied for the others.</summary>
    [Authored] public CoinRewardCurrencyComp coinRewardCompTemplate = null!;
    [Authored] public float waitBetweenCoinAnimations = .5f;
    [Authored] public Label InstructionText = null!;

    /// <summary>Darkens the panel when it is done.</summary>
    [Authored] public RawImage Overlay = null!;

    /// <summary>The background of the panel. A tap on it goes on to the next step.</summary>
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

    /// <summary>The currencies that the player has earned but not collected, in the order of <see cref="rewardComps"/>.</summary>
    readonly List<PendingCurrency> floatingCurrencyRewards = [];
    FloatLens? muteGameplayPassiveSoundLens;

    public BattleResultPanelState State { get; private set; }
    public bool IsVictory { get; private set; }

    /// <summary>Whether everything has been shown, so that the player may go on.</summary>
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

    /// <summary>Called when the player taps the panel.</summary>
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
        // The first half of a double tap may have collected the coins. The second half must not close the panel, with all that it still offers.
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
        muteGameplayPassiveSoundLens.Value = MutedVolume;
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

    /// <summary>Shows the experience of the aliens, one after the other.</summary>
    IEnumerator PresentExperience()
    {
        while (!IsFullyActive) yield return null;
        // Nothing finishes this lens, so the player's totals stay visible until the scene ends.
        gameHud.RequestLens(priority: 99, isVisible: true, IsInteractable: false);
        SetPanelState(BattleResultPanelState.VisualizeXP);
        var animations = new List<IPromise>();
        foreach (var visualizer in activeVisualizers)
        {
            if (animations.Count > 0) yield return RunFor(VisualizerInterval);
            animations.Add(visualizer.StartAnimation());
        }
        while (animations.Exists(static promise => promise.IsPending())) yield return null;
        rewardVideoButton.Interactable = true;
        if (tutorialLens != null) StartRoutine(ref panelTutorialRoutine, TeachLevelUp(tutorialLens));
        SetPanelState(rewardComps.Count > 0 ? BattleResultPanelState.WaitingToCollectCurrency : BattleResultPanelState.WaitingToFinish);
    }

    /// <summary>
    /// Collects the currencies. Each total is released when its counter starts, so that it goes up while the amount on the panel goes down.
    /// </summary>
    IEnumerator CollectCurrency()
    {
        rewardVideoButton.Interactable = false;
        IPromise? lastAnimation = null;
        for (int i = 0; i < rewardComps.Count; i++)
        {
            floatingCurrencyRewards[i].Hold(0);
            lastAnimation = rewardComps[i].StartCoinAnimation(UserInterfaceConstants.CurrencyAnimationSpeed);
            yield return RunFor(waitBetweenCoinAnimations);
        }
        while (lastAnimation is { } promise && promise.IsPending()) yield return null;
        rewardVideoButton.Interactable = true;
        SetPanelState(BattleResultPanelState.WaitingToFinish);
    }

    /// <summary>Closes the panel. The next screen may appear at once, over the darkening panel.</summary>
    IEnumerator Finish()
    {
        // Resets the speed, or the next screens would rush by as well, even one that shows a new alien.
        LensConfig?.SetActive(false);
        // Nothing may be bought here any more.
        canvasGroup.Interactable = false;
        TapPanel();
        for (float alpha = 0; alpha < MaxOverlayAlpha;)
        {
            alpha = Math.Min(MaxOverlayAlpha, alpha + World.Time.Delta * UserInterfaceConstants.CurrencyAnimationSpeed * speedMultiplier);
            Overlay.Color = Palette.Night.WithAlpha(alpha);
            yield return null;
        }
    }

    /// <summary>Plays quiet music after the fanfare, for as long as the player stays.</summary>
    IEnumerator PlayMusicAfterFanfare()
    {
        // The fanfare takes a few frames to load, and no music is playing until then.
        yield return new WaitRealSeconds(1);
        while (audioPlayer.IsMusicPlaying) yield return null;
        matchSoundManager.PlayResultMusic();
    }

    public sealed class Factory(Instantiator instantiator)
    {
        readonly LensManager<BattleResultTutorialLens> tutorialLenses = new();

        /// <summary>Loads the panel's pictures in the background, so that all of them are there when it opens.</summary>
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

        /// <summary>Until the returned lens finishes, the panel teaches how to level up aliens, unless the battle had been won before.</summary>
        public BattleResultTutorialLens RequestTutorial(string panelAppearDialogue)
        {
            var lens = tutorialLenses.CreateLens();
            lens.LoadLens(panelAppearDialogue);
            return lens;
        }
    }
}
