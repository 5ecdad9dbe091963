/*
 * Builds one button for each game mode, keeps the buttons sorted and labelled, and turns a tap
 * into a trip to a galaxy, a screen in front or, if the team is incomplete, the team tab.
 * PlayModes supplies the rules for locks, prizes and texts, which are asked again on activation
 * and about once a second while the tab is visible. BeforeActivation arranges the buttons;
 * AfterActivation starts the routine that opens newly unlocked modes on screen, saves them and
 * then handles what the tab was opened for. A button's Interactable flag records whether its mode
 * is shown as unlocked.
 */
using System.Collections;
using Vell.Framework.Localization;
using Vell.Game.LiveEvents;
using Vell.Game.Profile;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.Game.Menu;

/// <summary>The tab from which the player goes to the galaxies and to quick battles. When a mode has been unlocked, an animation shows that once.</summary>
public sealed class NavigablePlayPanel : NavigablePanel
{
    const float SecondsBetweenUpdates = 1;

    [Authored] public ScrollView scrollRect = null!;

    /// <summary>Becomes the last mode's button itself; the others are copies of it.</summary>
    [Authored] public NavigablePlayPanelButton ButtonTemplate = null!;
    [Authored] public WorldMapNodeUrl BattleModeUnlockedAfterUrl = new(PlayModes.TrainingGalaxy, "MapTrainingModeZone02", "MapTrainingModeZone02Encounter08");
    [Authored] public WorldMapNodeUrl HeroModeUnlockedAfterUrl = new("MapBattleMode", "BattleModeZone01", "BattleModeZone01Encounter08");

    /// <summary>Unlocks the tournaments.</summary>
    [Authored] public WorldMapNodeUrl EventMapUnlockedAfterUrl = new(PlayModes.TrainingGalaxy, "MapTrainingModeZone02", "MapTrainingModeZone02Encounter08");

    /// <summary>Seconds to wait after showing each unlocked mode.</summary>
    [Authored] public float UnlockDelay = 2;

    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly AsyncLoadManager loadManager = null!;
    [Inject] readonly SceneDatabase sceneDB = null!;
    [Inject] readonly PendingGalaxyManager pendingGalaxyManager = null!;
    [Inject] readonly VellGalaxyMapDatabase galaxyDatabase = null!;
    [Inject] readonly PlayModes modes = null!;
    [Inject] readonly QuickplayPanel.Factory quickplayFactory = null!;
    [Inject] readonly TournamentPanel.Factory tournamentFactory = null!;
    [Inject] readonly ProfileAttributes profileAttributes = null!;
    [Inject] readonly IReadableInventory inventory = null!;
    [Inject] readonly TutorialTracker tutorialTracker = null!;
    [Inject] readonly PanelNavigationController navController = null!;
    [Inject] readonly VellNavigablePanelDatabase panels = null!;
    [Inject] readonly IInputBlockingOverlay inputBlocker = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    /// <summary>The modes in the order of their buttons.</summary>
    readonly List<PlayMode> allButtons = [];
    /// <summary>
    /// Kept from the order of CreateModes, because after sorting allButtons[0] can be another mode.
    /// </summary>
    PlayMode trainingMode = null!;
    /// <summary>
    /// Null until the first activation has finished, which keeps Frame from showing unlocks before
    /// that.
    /// </summary>
    Routine? unlockRoutine;
    float nextUpdate;

    // For players, these are the main story, the second story and the circus.
    public void GoToTrainingMode() => GoToMap(galaxyDatabase.MapTraining!, GameMode.WorldMapStory);
    public void GoToBattleMode() => GoToMap(galaxyDatabase.MapBattleMode!, GameMode.WorldMapStory);
    public void GoToHeroMode() => GoToMap(galaxyDatabase.MapHeroMode!, GameMode.HeroMode);

    public void GoToDebugMap() => GoToMap(galaxyDatabase.MapDebug!, GameMode.WorldMapStory);

    /// <summary>
    /// Reached by a tap or from ShowUnlocked. A configuration of this type is cleared as it is
    /// taken, so it opens the screen once; one of another type stays in place.
    /// </summary>
    public void GoToQuickPlay()
    {
        QuickplayEntranceConfiguration? entrance = null;
        if (AdditionalConfiguration?.TryResolve(out entrance, optional: true) == true) AdditionalConfiguration = null;
        OpenInFront(quickplayFactory.Create(entrance, onClose: EndDive));
    }

    public bool AreTournamentsOpen => modes.IsComplete(EventMapUnlockedAfterUrl);

    /// <summary>Opens the tournaments, whose galaxies come from live content.</summary>
    public void GoToLiveMaps()
    {
        // Cleared before the check for galaxies, so that a request for tournaments that have ended
        // doesn't stay behind.
        if (AdditionalConfiguration?.TryResolve<TournamentEntranceConfiguration>(out _, optional: true) == true) AdditionalConfiguration = null;
        if (galaxyDatabase.LiveGalaxies.Count == 0) return;
        OpenInFront(tournamentFactory.Create(galaxyDatabase.LiveGalaxies, onClose: EndDive));
    }

    protected override void Initialized()
    {
        base.Initialized();
        allButtons.AddRange(modes.CreateModes(this));
        trainingMode = allButtons[0];
        foreach (var mode in allButtons)
        {
            // The template goes to the last mode because the next lines fill it in: used earlier,
            // it would hand its text and plate to later copies.
            mode.Button = mode == allButtons[^1] ? ButtonTemplate : instantiator.Copy(ButtonTemplate, ButtonTemplate.Transform.Parent);
            mode.Button.TitleText.Text = mode.Title.Localize(localizationHelper);
            mode.Button.BackgroundPlate.Sprite = World.Resources.Load<Sprite>(mode.Plate);
            mode.Button.Button.OnClick += () => OpenModeOrTeam(mode);
        }
        tutorialTracker.CurrentRequirement.OnValueChanged += UpdateButtonInteractable;
    }

    protected override void BeforeActivation(PanelActivationContext context)
    {
        base.BeforeActivation(context);
        Arrange();
    }

    void Arrange()
    {
        var knownUnlocks = profileAttributes.GetPlayPanelButtonsUnlocked();
        // If all modes are unlocked and the tutorial wants no training battle, the priorities 5,
        // 4, 3, 2 and 0 give hero, battle, quick battles, tournaments, training, and then debug.
        // Ties keep their previous order. ToList must run before Clear empties the source.
        var sorted = allButtons.OrderBy(static mode => mode.IsDebug).ThenBy(static mode => mode.GetLockedReason() != null).ThenByDescending(static mode => mode.GetPriority()).ToList();
        allButtons.Clear();
        allButtons.AddRange(sorted);
        for (int i = 0; i < allButtons.Count; i++)
        {
            var mode = allButtons[i];
            mode.Button.Transform.SetAsLastSibling();
            mode.Button.Arrange(isRight: i % 2 == 1);
            // A mode that is unlocked but not yet saved in the profile starts as locked, so that
            // ShowUnlocked can open it with the animation. Without a SaveId, the locked reason
            // alone decides.
            mode.Button.SetInitialState(mode.GetLockedReason() != null || mode.SaveId != null && !knownUnlocks.Contains(mode.SaveId), mode.IsBeaten());
        }
        UpdateModes();
        UpdateButtonInteractable();
    }

    protected override void AfterActivation(PanelActivationContext context)
    {
        base.AfterActivation(context);
        ShowNewUnlocks();
    }

    /// <summary>
    /// Starts the routine even if nothing is new, because it also handles AdditionalConfiguration.
    /// Arranging first moves new modes up among the unlocked ones, and opens at once those without
    /// a SaveId, which ShowUnlocked skips.
    /// </summary>
    void ShowNewUnlocks()
    {
        StopRoutine(unlockRoutine);
        // The hero mode's next galaxy may have started while the tab slid in.
        if (HasNewUnlocks) Arrange();
        StartRoutine(ref unlockRoutine, ShowUnlocked());
    }

    protected override void AfterInactivation(PanelDeactivationContext context)
    {
        base.AfterInactivation(context);
        foreach (var mode in allButtons) mode.Button.RemovePicture();
    }

    protected override void Frame()
    {
        trainingMode.Button.SetFingerVisible(IsTrainingWanted && !scrollRect.IsMoving);
        // Updates the countdowns, and unlocks the modes for which they have ended.
        if (!AnimationHandle.IsActive || World.Time.UnscaledNow < nextUpdate) return;
        UpdateModes();
        // HasNewUnlocks stays true until the routine has opened the last new mode, so a running
        // one mustn't be restarted.
        if (HasNewUnlocks && IsFullyActive() && unlockRoutine is { IsRunning: false }) ShowNewUnlocks();
    }

    protected override void Destroyed() => tutorialTracker.CurrentRequirement.OnValueChanged -= UpdateButtonInteractable;

    /// <summary>
    /// Compares what a button shows with the current rule. UpdateModes leaves Interactable alone,
    /// so it is still false when a locked reason has just gone.
    /// </summary>
    bool HasNewUnlocks => allButtons.Exists(static mode => !mode.Button.Button.Interactable && mode.GetLockedReason() == null);

    /// <summary>Whether the tutorial wants the player to fight in the training galaxy.</summary>
    bool IsTrainingWanted => IsFullyActive() && tutorialTracker.GetActiveBeg<TutorialBegNavigateToScene>()?.Scene == sceneDB.Map
        && (tutorialTracker.GetActiveBeg<TutorialBegCompleteWorldMapEncounter>()?.GalaxyId ?? tutorialTracker.GetActiveBeg<TutorialBegUnlockWorldMapZone>()?.GalaxyId) == PlayModes.TrainingGalaxy;

    IEnumerator ShowUnlocked()
    {
        var unlocked = allButtons.Where(static mode => mode.SaveId != null && mode.GetLockedReason() == null).ToList();
        var newlyUnlocked = unlocked.FindAll(static mode => !mode.Button.Button.Interactable);
        if (newlyUnlocked.Count > 0)
        {
            using var blockLens = inputBlocker.RequestBlockInput();
            foreach (var mode in newlyUnlocked)
            {
                // Runs from 1 for the first button to 0 for the last: with six modes, index 2
                // gives 1 - 2 / 5 = 0.6. CreateModes returns at least four modes, so the divisor
                // can't be zero.
                float position = 1 - allButtons.IndexOf(mode) / (allButtons.Count - 1f);
                if (mode == newlyUnlocked[0]) scrollRect.VerticalPosition = position;
                else yield return scrollRect.GlideTo(position);
                mode.Button.Unlock();
                yield return new WaitSeconds(UnlockDelay);
            }
        }
        // Replaces the saved list with what is unlocked now. A beaten circus drops out, so the
        // next one is shown unlocking again. If the routine is stopped before this, nothing is
        // saved and the animations come again.
        profileAttributes.SetPlayPanelButtonsUnlocked([.. unlocked.Select(static mode => mode.SaveId!)]);
        // Waits for the unlocks, so that no screen covers them. GoToQuickPlay clears the
        // configuration, and the next line then finds none.
        if (AdditionalConfiguration?.TryResolve<QuickplayEntranceConfiguration>(out _, optional: true) == true) GoToQuickPlay();
        if (AdditionalConfiguration?.TryResolve<TournamentEntranceConfiguration>(out _, optional: true) == true) GoToLiveMaps();
    }

    /// <summary>Whether the player has a hero and an alien in the team. Every battle needs both.</summary>
    bool HasTeam => inventory.AnyCharacterEquipped() && inventory.AnyAlienEquipped();

    void OpenModeOrTeam(PlayMode mode)
    {
        if (HasTeam) mode.Open();
        else navController.ChangePanel(panels.Team!, additionalConfiguration: null);
    }

    /// <summary>
    /// Works on the canvas group because Button.Interactable stands for the lock: switching that
    /// off here would make HasNewUnlocks take an open mode for a new one.
    /// </summary>
    void UpdateButtonInteractable()
    {
        // Disabled while the tutorial needs the player in the menu.
        bool isUsable = tutorialTracker.GetActiveBeg<TutorialBegNavigateToScene>()?.Scene != sceneDB.Menu;
        foreach (var mode in allButtons) mode.Button.Object.Get<CanvasGroup>()!.Interactable = isUsable;
    }

    void UpdateModes()
    {
        nextUpdate = World.Time.UnscaledNow + SecondsBetweenUpdates;
        // Comes before the loop, so that the locks, prizes and texts below belong to the new
        // circus.
        modes.UpdateHeroMode();
        foreach (var mode in allButtons)
        {
            mode.Button.Object.SetActive(!mode.IsOver());
            if (!mode.IsBeaten()) mode.Button.ShowPicture(modes.FindPrize(mode), mode.Icon);
            // A lock is named before a missing team, and Describe runs only if neither applies.
            // The hero mode relies on this: its text reads the circus, which mustn't be generated
            // while the mode is locked.
            var reason = mode.GetLockedReason() ?? (HasTeam ? (UIText?)null : UIText.Menu("panel_play_no_team"));
            mode.Button.ModeDescriptionText.Text = reason?.Localize(localizationHelper) ?? mode.Describe();
        }
    }

    void GoToMap(WorldMapData galaxy, GameMode gameMode)
    {
        // Set before the load begins, so that the choice is in place when the map scene starts.
        pendingGalaxyManager.SetPendingGalaxy(galaxy, gameMode);
        loadManager.TryLoadSceneAsync(sceneDB.Map!.Scene.RuntimePath!);
    }
}
