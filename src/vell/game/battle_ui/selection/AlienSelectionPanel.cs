using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Battle;

namespace Vell.Game.BattleUi;

/// <summary>
/// Lets the player choose the alien that fights: the first one before the fight, with the advantage of each against the enemy's, and
/// another one later, while the game stands still. It keeps to real time.
/// </summary>
public sealed partial class AlienSelectionPanel : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/AlienSelectionPanel", IsFinished = "Finished", Out = "ZoomPortalOut";
    const float RevealDelay = .25f, ButtonDelay = .075f, HideTime = .5f;

    /// <summary>What a panel is opened for.</summary>
    /// <param name="opponent">Each button tells how its alien stands against this one.</param>
    /// <param name="onComplete">Resolved by the choice.</param>
    public sealed record Config(
        IReadOnlyList<AlienInstanceRecipe> alienInstances, AlienInstanceRecipe? opponent, Deferred onComplete, bool isSwap, bool canCancel);

    [Authored] public AlienSelectionPanelButton templateButton = null!;
    [Authored] public CameraDepthSorterCanvas _depthSorter = null!;
    [Authored] public Animator _zoomPortalAnimator = null!;
    [Authored] public CanvasGroup _buttonGroup = null!;

    /// <summary>Everything that is seen of the panel.</summary>
    [Authored] public CanvasGroup screenGroup = null!;
    [Authored] public AlienSelectionHeading heading = null!;

    [Inject] readonly AlienSelectionPanelButton.Pool _buttonPool = null!;
    [Inject] readonly VellAbilityManager _vellAbilityManager = null!;
    [Inject] readonly Pool _pool = null!;
    [Inject] readonly VellCharacterBattleManager _characterBattleManager = null!;
    [Inject] readonly IPauseGameService _pauseGameService = null!;
    [Inject] readonly BattleHUD _battleHUD = null!;

    readonly List<AlienSelectionPanelButton> activeButtons = [];
    Transform buttonHolder = null!;
    ILens? pauseLens;

    /// <summary>Until the panel has left, Escape belongs to it.</summary>
    Lens? noPausePanel;
    Config? config;
    int alienCount;
    bool isTutorial, isLeaving, isSwapping;
    Routine? leaving;

    /// <summary>The chosen alien's place in the team; -1 while there is none and after a cancel.</summary>
    public int CachedIndex { get; set; }

    /// <summary>It lies over the battle. Later it may still wait, unseen, until the chosen alien can come.</summary>
    public bool IsOpen => screenGroup.BlocksRaycasts;

    /// <param name="forceSelection">The only alien that may be chosen; -1: any.</param>
    public void Configure(Config config, int forceSelection, bool hideBattleCry)
    {
        Initialize();
        this.config = config;
        alienCount = config.alienInstances.Count - 1;
        (CachedIndex, isLeaving) = (-1, false);
        forceSelection = Math.Min(forceSelection, alienCount);
        // An alien that fights already can't be chosen, so the player must get back to it.
        isTutorial = forceSelection >= 0 && !(config.isSwap && forceSelection == _characterBattleManager.LeftIndex);
        _zoomPortalAnimator.SetBool(IsFinished, false);
        _buttonGroup.Interactable = screenGroup.BlocksRaycasts = true;
        if (config.isSwap)
        {
            pauseLens = _pauseGameService.PauseGame();
            noPausePanel = _battleHUD.RequestBattleHUDPieceLens(new() { hidePause = true });
        }
        for (int i = 0; i <= alienCount; i++) AddButton(config, i, forceSelection, hideBattleCry);
        heading.Show(config);
        StartRoutine(ShowButtons(true, RevealDelay));
        config.onComplete.Always(() =>
        {
            if (this.config == config) Leave();
        });
    }

    public void UpdateForceButtons(int forceSelected)
    {
        forceSelected = Math.Min(forceSelected, alienCount);
        for (int i = 0; i < activeButtons.Count; i++)
        {
            activeButtons[i].UpdateHighlight(forceSelected == i);
            activeButtons[i].UpdateForceLocked(forceSelected != -1 && forceSelected != i);
        }
    }

    /// <summary>Back to the fight with the same alien, if the panel may be left like that.</summary>
    public void Cancel()
    {
        if (config is not { isSwap: true, canCancel: true } || isTutorial || isLeaving) return;
        CachedIndex = -1;
        Leave();
    }

    public void ReturnToPool() => Leave();

    /// <summary>Leaves without any alien.</summary>
    internal void Dismiss()
    {
        CachedIndex = -1;
        ResumeFight();
        if (!isSwapping)
        {
            Leave();
            return;
        }
        StopRoutine(leaving);
        Despawn();
    }

    /// <summary>The first choice counts, unless the panel is leaving already.</summary>
    internal void Choose(int index, Deferred onSelection)
    {
        if (isLeaving || !onSelection.IsPending()) return;
        CachedIndex = index;
        onSelection.Resolve();
    }

    protected override void Initialized()
    {
        buttonHolder = templateButton.Transform.Parent!;
        _buttonPool.Despawn(templateButton);
    }

    protected override void Frame()
    {
        if (IsOpen && World.Input.KeysPressed.Contains(Key.Escape)) Cancel();
    }

    protected override void Destroyed() => ResumeFight();

    void ResumeFight()
    {
        LensUtilities.FlushLens(ref pauseLens);
        LensUtilities.FlushLens(ref noPausePanel);
    }

    void AddButton(Config config, int index, int forceSelection, bool hideBattleCry)
    {
        bool isForced = forceSelection == index, isLocked = forceSelection != -1 && !isForced;
        var button = _buttonPool.Spawn(new(
            this, config.alienInstances[index], config.opponent, index, config.onComplete, isLocked, isForced, _depthSorter, hideBattleCry,
            config.isSwap));
        activeButtons.Add(button);
        var place = button.Transform;
        place.SetParent(buttonHolder, keepWorldPlace: false);
        place.SetAsLastSibling();
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    void Leave()
    {
        if (isLeaving || !this.IsAlive()) return;
        isLeaving = true;
        StartRoutine(ref leaving, LeaveOverFrames());
    }

    IEnumerator ShowButtons(bool show, float delay)
    {
        if (delay > 0) yield return new WaitRealSeconds(delay);
        for (int i = 0; i < activeButtons.Count; i++)
        {
            // A choice may come while the last ones are still to appear.
            if (show && isLeaving) yield break;
            activeButtons[i].SetActive(show);
            yield return new WaitRealSeconds(ButtonDelay);
        }
    }

    IEnumerator LeaveOverFrames()
    {
        if (CachedIndex >= 0) activeButtons[CachedIndex].ShowChosen();
        StartRoutine(ShowButtons(false, 0));
        yield return new WaitRealSeconds(HideTime);
        _zoomPortalAnimator.SetBool(IsFinished, true);
        _buttonGroup.Interactable = false;
        // Who changes nothing pays nothing, and would see the board stand still again and again.
        if (CachedIndex < 0) LensUtilities.FlushLens(ref pauseLens);
        while (!HasZoomedOut) yield return null;
        screenGroup.BlocksRaycasts = false;
        for (int i = activeButtons.Count - 1; i >= 0; i--) _buttonPool.Despawn(activeButtons[i]);
        activeButtons.Clear();
        ResumeFight();
        if (CachedIndex >= 0)
        {
            isSwapping = true;
            // The alien that still fights would do what the next one can.
            using var closedDoors = _battleHUD.RequestBattleHUDPieceLens(
                new() { hideAbilityDoor01 = true, hideAbilityDoor02 = true, hideAbilityDoor03 = true });
            _vellAbilityManager.SetupAbilitiesForSide(Side.Left, CachedIndex);
            _vellAbilityManager.SwapMeter.SetValue(0);
            yield return _characterBattleManager.ChangeActiveForSide(Side.Left, CachedIndex, queued: true);
        }
        Despawn();
    }

    void Despawn()
    {
        (config, isSwapping) = (null, false);
        _pool.Despawn(this);
    }

    /// <summary>Chosen, but the present alien is still busy.</summary>
    AlienInstanceRecipe? AwaitedAlien => isSwapping ? config!.alienInstances[CachedIndex] : null;

    bool HasZoomedOut =>
        _zoomPortalAnimator.IsInState(Out) && !_zoomPortalAnimator.IsInTransition() && _zoomPortalAnimator.NormalizedTime() >= 1;
}
