using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Ads;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>
/// Runs the battle scene from start to end: prepares it, lets the fight run, plays the ending and loads the next scene. Not a test, despite its
/// name.
/// </summary>
public sealed class CombatTestScene : VantrelInitializableBehaviour
{
    /// <summary>The speed of game time during the slow motion after the last blow. 1 is normal speed.</summary>
    const float SlowSpeed = .2f;

    /// <summary>The phases of the slow motion, in seconds of real time.</summary>
    const float SlowSmoothTime = .2f, LongestSettling = 1, RecoveryTime = 2, RecoverySmoothTime = 1.9f;

    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly TimeDilationManager timeDilationManager = null!;
    [Inject] readonly IEncounterInstance combatEncounter = null!;
    [Inject] readonly IAssetRetrievalService assetRetrievalService = null!;
    [Inject] readonly MatchSoundManager matchSoundManager = null!;
    [Inject] readonly IGridAction gridAction = null!;
    [Inject] readonly AsyncLoadManager loadManager = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly VellAbilityManager abilityManager = null!;
    [Inject] readonly SceneDatabase sceneDatabase = null!;
    [Inject] readonly BuffManager buffManager = null!;
    [Inject] readonly GameHud gameHud = null!;
    [Inject] readonly Battlefield battlefield = null!;
    [Inject] readonly BattleEndManager battleEndManager = null!;
    [Inject] readonly BattleHUD battleHud = null!;
    [Inject] readonly VellIntroManager introManager = null!;
    [Inject] readonly PendingEncounterManager pendingEncounterManager = null!;
    [Inject] readonly VellBackgroundContainer backgroundContainer = null!;
    [Inject] readonly PendingMenuManager pendingMenuManager = null!;
    [Inject] readonly TutorialTracker tutorialTracker = null!;
    [Inject] readonly PausePanel pausePanel = null!;
    [Inject] readonly BattleDialogues dialogues = null!;
    [Inject] readonly AdWatcherMetric adWatcherMetric = null!;
    [Inject] readonly VellWaterfallAdManager adsManager = null!;

    [InjectOptional] readonly ILoadingScreen? loadingScreen;

    bool isLeaving;

    public void SetupBackground()
    {
        // Without a pending encounter, the one that is being fought determines the environment.
        var environment = (pendingEncounterManager.PendingEncounter ?? combatEncounter).EncounterEnvironment;
        if (environment is not { EnvironmentTemplateWeakReference: { HasAssetPath: true } reference }) return;
        if (assetRetrievalService.LoadAssetFromWeakReference<SceneObject>(reference) is { } template)
            instantiator.Copy(template, backgroundContainer.Transform);
    }

    /// <summary>Spreads the preparation over several frames, so that the loading screen keeps moving.</summary>
    IEnumerator Begin()
    {
        using var loadingLens = loadingScreen?.CreateLens();
        yield return PrepareFighters();
        StartRoutine(DirectCombat());
        yield return null;
        World.RequestMemoryCleanup();
    }

    /// <summary>Loads the textures of the hero and the aliens in the background, so that their entrances don't stutter.</summary>
    IEnumerator PrepareFighters()
    {
        Prepare(LeaderFigure.RigOf(combatEncounter.LeftTeam, assetRetrievalService));
        foreach (var alien in combatEncounter.LeftTeam.Aliens.Concat(combatEncounter.RightTeam.Aliens))
        {
            yield return null;
            var model = assetRetrievalService.LoadAssetFromWeakReference<SceneObject>(alien.Representation.AlienBase.ModelAsset);
            Prepare(model?.GetInChildren<SkeletonAnimation>(includeInactive: true)?.Data);
            if (assetRetrievalService.LoadAssetFromWeakReference<Sprite>(alien.Representation.AlienBase.SimpleWeakAsset) is { } face)
                World.Renderers.Prepare(face.Texture);
        }
    }

    void Prepare(SkeletonData? figure)
    {
        foreach (var texture in figure?.Textures ?? []) World.Renderers.Prepare(texture);
    }

    public void SetupGrid()
    {
        gridAction.InitializeGrid(tilePattern: null);
        gridAction.PrewarmTiles();
    }

    public IEnumerator DirectCombat()
    {
        // The background music isn't heard until the music of the entrance has ended.
        matchSoundManager.PlayVSMusic();
        matchSoundManager.PlayBackgroundMusic();
        var combat = combatSystem.StartCombat();
        while (combat.IsPending()) yield return null;

        gridAction.GridManipulation.LockGrid(lockPattern: null);
        introManager.FinishOffHUDInteractions();
        abilityManager.StopQueueForAll();
        yield return SlowMotion(combat);
        buffManager.ClearAll();
        battlefield.Clear();
        yield return EndingCombatDialogue(combat);
        FinishCombat(combat.Result.encounterOutcome, combat.Result);
    }

    /// <param name="summary">Not used.</param>
    public void FinishCombat(EncounterOutcome outcome, CombatSystemSummary summary) => StartRoutine(CompleteBattle(outcome));

    /// <summary>Loads the scene that the encounter's source asks for, or the menu if it has none.</summary>
    public void ReturnToPreviousScene()
    {
        if (isLeaving) return;
        isLeaving = true;
        loadManager.TryLoadSceneAsync(ChooseNextScene().Scene.RuntimePath!);
    }

    SceneSetting ChooseNextScene()
    {
        (tutorialTracker.CurrentRequirement.Current as TutorialRequirementCompleteWorldMapNode)?.AcceptWin();
        tutorialTracker.UpdateCurrentPhase();
        if (tutorialTracker.GetActiveBeg<TutorialBegOpenLoot>() == null || tutorialTracker.GetActiveBeg<TutorialBegNavigateToMenuTab>() is not { } navigation)
            return combatEncounter.EncounterSource?.SceneToAdvanceTo ?? sceneDatabase.Menu!;
        // The tutorial next asks the player to open the won crystal in the menu, so the menu is loaded directly instead of the map.
        pendingMenuManager.SetFocus(navigation.Tab, instructions: null);
        return sceneDatabase.Menu!;
    }

    void Abandon()
    {
        // Once the fight is decided, its result stands. Leaving during the ending must neither lose a victory nor avoid a defeat.
        if (combatSystem.IsDecided)
        {
            pausePanel.CloseModal();
            return;
        }
        combatEncounter.Reject();
        ReturnToPreviousScene();
    }

    protected override void Initialized()
    {
        SetupBackground();
        SetupGrid();
        gameHud.RequestLens(priority: 1, isVisible: false, IsInteractable: false);
        pausePanel.OnReturnToMenu += Abandon;
        StartRoutine(Begin());
    }

    /// <summary>Saves a victory even if the player closes the game while it is still being shown.</summary>
    protected override void Destroyed()
    {
        if (combatSystem.IsWon) battleEndManager.SaveBattleEnd(ResultsOf(EncounterOutcome.win));
    }

    /// <summary>Slows time down after the last blow, then recovers. All durations are in real time.</summary>
    IEnumerator SlowMotion(IPromise<CombatSystemSummary> combat)
    {
        using var dilation = timeDilationManager.RequestOverride();
        dilation.Config = new(SlowSmoothTime, MaxVelocity: 0, SlowSpeed, Priority: 0);
        for (float time = 0; time < LongestSettling && !IsSettled; time += RealDelta) yield return null;

        // Stops both sides: a winner on its way to strike would otherwise still hit the beaten opponent.
        abilityManager.StopAbilityForSide(Side.Left);
        abilityManager.StopAbilityForSide(Side.Right);
        if (combat.Result.encounterOutcome == EncounterOutcome.win) StartRoutine(combatSystem.EnemyCharacterBattleController.Lose());

        dilation.Config = new(RecoverySmoothTime, MaxVelocity: 0, TimeScale: 1, Priority: 0);
        for (float time = 0; time < RecoveryTime; time += RealDelta) yield return null;
        dilation.Config = new(SmoothTime: 0, MaxVelocity: 0, TimeScale: 1, Priority: 0);
        yield return null;
        dilation.Finish();
        do yield return null;
        while (IsPaused);
    }

    /// <summary>The real time that has passed. Slow motion doesn't affect it, but it is 0 during a pause.</summary>
    float RealDelta => IsPaused ? 0 : World.Time.UnscaledDelta;
    bool IsPaused => timeDilationManager.CurrentTargetTimeScale == 0;

    bool IsSettled => combatSystem.PlayerCharacterBattleController.IsIdle && combatSystem.EnemyCharacterBattleController.IsIdle;

    IEnumerator EndingCombatDialogue(IPromise<CombatSystemSummary> combat) => dialogues.PlayDialogues(combat.Result.encounterOutcome switch
    {
        EncounterOutcome.win => combatEncounter.DialogInformation.WinCombatDialogIds,
        EncounterOutcome.loss => combatEncounter.DialogInformation.LoseCombatDialogIds,
        _ => null,
    }, allowEnvironmentBg: true);

    IEnumerator CompleteBattle(EncounterOutcome outcome)
    {
        // Loads the pictures of the result panel in the background while the outro plays.
        BattleResultPanel.Factory.Prepare(World);
        yield return introManager.RunOutro(outcome);
        // There is nothing left to pause, and the result would cover the pause panel. The player's currencies take the place of the health bars.
        battleHud.RequestBattleHUDPieceLens(new() { hidePause = true, hideHealthBarPlayer = true, hideHealthBarAI = true });
        battleEndManager.StartBattleEnd(ResultsOf(outcome)).Always(() => LeaveWithAdvertisement(outcome));
    }

    CombatResults ResultsOf(EncounterOutcome outcome) => new(outcome, combatEncounter,
    [
        new(TeamType.Player, combatEncounter.LeftTeam, didWin: outcome == EncounterOutcome.win),
        new(TeamType.AI, combatEncounter.RightTeam, didWin: outcome is EncounterOutcome.withdrew or EncounterOutcome.loss),
    ]);

    /// <summary>Leaves the battle, after an advertisement if one is due. Most players don't get to see one.</summary>
    void LeaveWithAdvertisement(EncounterOutcome outcome)
    {
        adWatcherMetric.ReportBattleFinish(outcome switch
        {
            EncounterOutcome.win => ProfileModificationReason.BattleWin,
            EncounterOutcome.loss => ProfileModificationReason.BattleLoss,
            _ => ProfileModificationReason.BattleWithdrew,
        });
        string placement = outcome == EncounterOutcome.win ? InterstitialAdPlacement.PostCombatWin : InterstitialAdPlacement.PostCombatLose;
        adsManager.DisplayInterstitialPlacement(placement, ProfileModificationReason.BattleAdWatch).Always(ReturnToPreviousScene);
    }
}
