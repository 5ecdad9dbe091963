using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Battle;
using Vell.Game.Services;

namespace Vell.Game.BattleUi;

/// <summary>
/// Lets the player choose the alien that fights: the first one before the battle, and another one later, while the game is paused. Each button
/// shows the advantage against the enemy's alien. The panel runs in real time.
/// </summary>
public sealed partial class AlienSelectionPanel : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/AlienSelectionPanel", IsFinishedParameter = "Finished", OutState = "ZoomPortalOut";

    /// <summary>In seconds: the time until the first button appears, between two buttons, and for hiding all of them.</summary>
    const float RevealDelay = .25f, ButtonDelay = .075f, HideTime = .5f;

    /// <summary>The configuration of a panel.</summary>
    /// <param name="alienInstances">The player's team.</param>
    /// <param name="opponent">The alien against which each button shows the advantage.</param>
    /// <param name="onComplete">Resolved when the player has chosen.</param>
    /// <param name="isSwap">Whether the chosen alien replaces another one. False before the battle.</param>
    public sealed record Config(
        IReadOnlyList<AlienInstanceRecipe> alienInstances, AlienInstanceRecipe? opponent, Deferred onComplete, bool isSwap, bool canCancel);

    [Authored] public AlienSelectionPanelButton templateButton = null!;
    [Authored] public CameraDepthSorterCanvas _depthSorter = null!;
    [Authored] public Animator _zoomPortalAnimator = null!;
    [Authored] public CanvasGroup _buttonGroup = null!;

    /// <summary>Everything that is visible of the panel.</summary>
    [Authored] public CanvasGroup screenGroup = null!;
    [Authored] public AlienSelectionHeading heading = null!;

    [Inject] readonly AlienSelectionPanelButton.Pool _buttonPool = null!;
    [Inject] readonly VellAbilityManager _vellAbilityManager = null!;
    [Inject] readonly Pool _pool = null!;
    [Inject] readonly VellCharacterBattleManager _characterBattleManager = null!;
    [Inject] readonly IPauseGameService _pauseGameService = null!;
    [Inject] readonly BattleHUD _battleHUD = null!;
    [Inject] readonly AudioPlayer _audioPlayer = null!;

    readonly List<AlienSelectionPanelButton> activeButtons = [];
    Transform buttonHolder = null!;
    ILens? pauseLens;
    Lens? muteLens;

    /// <summary>Held until the panel has closed, because Escape closes the panel and must not pause the battle.</summary>
    Lens? noPausePanel;
    Config? config;

    /// <summary>The index of the last alien.</summary>
    int alienCount;

    /// <summary>Whether the player has to choose a certain alien and can't cancel.</summary>
    bool isTutorial;
    bool isClosing;

    /// <summary>Whether the chosen alien waits until it can replace the current one.</summary>
    bool isSwapping;
    Routine? closeRoutine;

    /// <summary>The index of the chosen alien in the team. -1 if there is none yet, or if the player has cancelled.</summary>
    public int CachedIndex { get; set; }

    /// <summary>Whether the panel covers the battle. After that it may still wait, invisible, until the chosen alien can enter.</summary>
    public bool IsOpen => screenGroup.BlocksRaycasts;

    /// <param name="forceSelection">The index of the only alien that may be chosen, or -1 for any.</param>
    public void Configure(Config config, int forceSelection, bool hideBattleCry)
    {
        Initialize();
        this.config = config;
        alienCount = config.alienInstances.Count - 1;
        (CachedIndex, isClosing) = (-1, false);
        forceSelection = Math.Min(forceSelection, alienCount);
        // The alien that already fights can't be chosen. If the player is meant to choose it, cancelling must be possible.
        isTutorial = forceSelection >= 0 && !(config.isSwap && forceSelection == _characterBattleManager.LeftIndex);
        _zoomPortalAnimator.SetBool(IsFinishedParameter, false);
        _buttonGroup.Interactable = screenGroup.BlocksRaycasts = true;
        if (config.isSwap)
        {
            pauseLens = _pauseGameService.PauseGame();
            noPausePanel = _battleHUD.RequestBattleHUDPieceLens(new() { hidePause = true });
            muteLens = _audioPlayer.MuteBattle();
        }
        for (int i = 0; i <= alienCount; i++) AddButton(config, i, forceSelection, hideBattleCry);
        heading.Show(config);
        StartRoutine(ShowButtons(show: true, RevealDelay));
        config.onComplete.Always(() =>
        {
            if (this.config == config) Close();
        });
    }

    /// <param name="forceSelected">The index of the only alien that may be chosen, or -1 for any.</param>
    public void UpdateForceButtons(int forceSelected)
    {
        forceSelected = Math.Min(forceSelected, alienCount);
        for (int i = 0; i < activeButtons.Count; i++)
        {
            activeButtons[i].UpdateHighlight(forceSelected == i);
            activeButtons[i].UpdateForceLocked(forceSelected != -1 && forceSelected != i);
        }
    }

    /// <summary>Returns to the battle with the same alien, if the panel can be cancelled.</summary>
    public void Cancel()
    {
        if (config is not { isSwap: true, canCancel: true } || isTutorial || isClosing) return;
        CachedIndex = -1;
        Close();
    }

    public void ReturnToPool() => Close();

    /// <summary>Closes the panel without swapping.</summary>
    internal void Dismiss()
    {
        CachedIndex = -1;
        ResumeBattle();
        if (!isSwapping)
        {
            Close();
            return;
        }
        StopRoutine(closeRoutine);
        Despawn();
    }

    /// <summary>Only the first choice counts, and none while the panel is closing.</summary>
    internal void Choose(int index, Deferred onSelection)
    {
        if (isClosing || !onSelection.IsPending()) return;
        CachedIndex = index;
        onSelection.Resolve();
    }

    protected override void Initialized()
    {
        buttonHolder = templateButton.Transform.Parent!;
        // The button that was built with the panel becomes the first one in the pool, which hides it.
        _buttonPool.Despawn(templateButton);
    }

    protected override void Frame()
    {
        if (IsOpen && World.Input.KeysPressed.Contains(Key.Escape)) Cancel();
    }

    protected override void Destroyed() => ResumeBattle();

    void ResumeBattle()
    {
        LensUtilities.FlushLens(ref pauseLens);
        LensUtilities.FlushLens(ref noPausePanel);
        LensUtilities.FlushLens(ref muteLens);
    }

    void AddButton(Config config, int index, int forceSelection, bool hideBattleCry)
    {
        bool isForced = forceSelection == index, isLocked = forceSelection != -1 && !isForced;
        var button = _buttonPool.Spawn(new(
            this, config.alienInstances[index], config.opponent, index, config.onComplete, isLocked, isForced, _depthSorter, hideBattleCry,
            config.isSwap));
        activeButtons.Add(button);
        var transform = button.Transform;
        transform.SetParent(buttonHolder, keepWorldPlace: false);
        transform.SetAsLastSibling();
        (transform.LocalPosition, transform.LocalRotation, transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    void Close()
    {
        if (isClosing || !this.IsAlive()) return;
        isClosing = true;
        // Restores the volume before the battle goes on: it rises slowly, so the alien's entrance would otherwise hardly be heard.
        LensUtilities.FlushLens(ref muteLens);
        StartRoutine(ref closeRoutine, CloseOverFrames());
    }

    IEnumerator ShowButtons(bool show, float delay)
    {
        if (delay > 0) yield return new WaitRealSeconds(delay);
        for (int i = 0; i < activeButtons.Count; i++)
        {
            // The player may choose before the last buttons have appeared.
            if (show && isClosing) yield break;
            activeButtons[i].SetActive(show);
            yield return new WaitRealSeconds(ButtonDelay);
        }
    }

    IEnumerator CloseOverFrames()
    {
        if (CachedIndex >= 0) activeButtons[CachedIndex].ShowChosen();
        StartRoutine(ShowButtons(show: false, delay: 0));
        yield return new WaitRealSeconds(HideTime);
        _zoomPortalAnimator.SetBool(IsFinishedParameter, true);
        _buttonGroup.Interactable = false;
        // Cancelling costs nothing, so the pause ends at once. Otherwise, players could stop the board again and again to study it.
        if (CachedIndex < 0) LensUtilities.FlushLens(ref pauseLens);
        while (!HasZoomedOut) yield return null;
        screenGroup.BlocksRaycasts = false;
        for (int i = activeButtons.Count - 1; i >= 0; i--) _buttonPool.Despawn(activeButtons[i]);
        activeButtons.Clear();
        ResumeBattle();
        if (CachedIndex >= 0)
        {
            isSwapping = true;
            // The abilities are already those of the chosen alien, but the old one still fights, so they can't be used until the swap.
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

    /// <summary>The chosen alien, while it waits for the current one to be free.</summary>
    AlienInstanceRecipe? AwaitedAlien => isSwapping ? config!.alienInstances[CachedIndex] : null;

    bool HasZoomedOut =>
        _zoomPortalAnimator.IsInState(OutState) && !_zoomPortalAnimator.IsInTransition() && _zoomPortalAnimator.NormalizedTime() >= 1;
}
