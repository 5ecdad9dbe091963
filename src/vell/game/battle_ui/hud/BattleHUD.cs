using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.AnimParameters;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.BattleUi;

/// <summary>
/// Holds the controls of the battle. Lenses hide, disable or highlight controls; a flag is set while any lens sets it. The controls ask for their
/// flags here whenever <see cref="OnPiecesChange"/> is raised. The tile door is the shutter that covers the board.
/// </summary>
public sealed partial class BattleHUD : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/BattleHUD";
    internal const string IsPausedParameter = "Dive", IsShadedParameter = "Shade", DoorsAreAwayParameter = "DoorsAway";
    internal const string IsTileDoorClosedParameter = "TileDoor", TileDoorClosedState = "BattleHUDTileAreaDoorActive", TileDoorOpenState = "BattleHUDTileAreaDoorInactive";
    internal const string TileDoorOpeningState = "BattleHUDTileAreaDoorOpening";
    internal const string DoorsInState = "BattleHUDDoorsIn", DoorsOutState = "BattleHUDDoorsOut";

    /// <summary>The layer of <see cref="tileDoorAnimator"/> that moves the shutter.</summary>
    internal const int TileDoorLayer = 1;

    /// <summary>The layer of <see cref="PanelAnimator"/> that moves the doors of the abilities.</summary>
    const int DoorsLayer = 3;

    [Authored] public Animator PanelAnimator = null!;

    /// <summary>Animator parameters that send the upper or the lower controls off the screen.</summary>
    [Authored] public AnimParameterSelector TopHUDOut = new(), BottomHUDOut = new();

    /// <summary>The covers that hide the battlefield, and the one that hides the board.</summary>
    [Authored] public SceneObject[] blackOutTop = [];
    [Authored] public SceneObject blackOutBottom = null!;
    [Authored] public SceneObject? debugVersionTextContainer;
    [Authored] public Animator tileDoorAnimator = null!;
    [Authored] public Image tileDoorSign = null!;
    [Authored] public CanvasGroup pauseGroup = null!;
    [Authored] public DoorHint doorHint = null!;

    [Inject] readonly PausePanel pausePanel = null!;
    [Inject] readonly LoadingPanel _loadingPanel = null!;
    [Inject] readonly IPauseGameService pauseGameService = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;
    [InjectOptional] readonly IReleaseBuildService? releaseBuildService;
    [InjectOptional] readonly IVersionPathProvider? versionPathProvider;
    [InjectOptional] readonly MatchSoundManager? matchSoundManager;
    [InjectOptional] readonly TileBackingUI? backing;
    [Inject] readonly Instantiator instantiator = null!;

    readonly LensManager<Lens> blackOutTopLenses = new(), blackOutBottomLenses = new();
    readonly LensManager<BattleHUDPieceLens> battleHUDPieceLenses = new();

    /// <summary>The tile door is closed while there is a lens.</summary>
    readonly LensManager<Lens> requestTileDoor = new();

    /// <summary>The buttons of the abilities and the swap, which are drawn as doors.</summary>
    List<BattleDoorUI> doors = [];

    /// <summary>Keeps the tile door closed during a pause.</summary>
    Lens? pauseTileDoor;
    bool isTileDoorClosed;

    /// <summary>Whether the battle has to be paused, because the player has left for another program.</summary>
    bool isPlayerAway;

    /// <summary>Stops a fight without a pause button, such as the first one, while the player is in another program.</summary>
    ILens? unfocusedPause;

    /// <summary>Raised when the controls may have to look different.</summary>
    public event Action OnPiecesChange = () => { };

    public BattleHUDPieceLens RequestBattleHUDPieceLens(BattleHUDPieceInfo info)
    {
        var lens = battleHUDPieceLenses.CreateLens();
        lens.battleHUDPieceInfo = info;
        lens.Always(UpdatePieces);
        UpdatePieces();
        return lens;
    }

    /// <summary>Keeps the shutter over the board closed until the returned lens finishes.</summary>
    public Lens RequestTileDoor()
    {
        var lens = requestTileDoor.CreateLens();
        lens.Always(UpdateTileDoor);
        UpdateTileDoor();
        return lens;
    }

    /// <summary>Puts a sign on the shutter for what will be behind it. The sign stays until the shutter closes the next time.</summary>
    public void ShowTileDoorSign(Sprite sign)
    {
        tileDoorSign.Sprite = sign;
        tileDoorSign.Object.SetActive(true);
        tileDoorSign.Get<Bump>()!.Play();
    }

    /// <summary>Resolves when the shutter is completely closed or open.</summary>
    public IPromise GetTileDoor(bool closed)
    {
        var completion = new Deferred();
        StartRoutine(WaitForTileDoor(closed ? TileDoorClosedState : TileDoorOpenState, completion));
        return completion;
    }

    /// <summary>Resolves when all controls are where they were last sent, and none of them moves.</summary>
    public IPromise WhenSettled()
    {
        var completion = new Deferred();
        StartRoutine(WaitUntilSettled(completion));
        return completion;
    }

    public Lens RequestBlackOutTop() => RequestBlackOut(blackOutTopLenses, blackOutTop);
    public Lens RequestBlackOutBottom() => RequestBlackOut(blackOutBottomLenses, [blackOutBottom]);

    public void OpenPausePanel()
    {
        PanelAnimator.SetBool(IsPausedParameter, true);
        pausePanel.OpenModal();
        // Hides the board, or players could use a pause to look for their next move.
        pauseTileDoor ??= RequestTileDoor();
    }

    protected override void Initialized()
    {
        blackOutBottom.SetActive(false);
        foreach (var cover in blackOutTop) cover.SetActive(false);
        Object.InitializeChildren(includeInactive: true);
        doors = Object.GetAllInChildren<BattleDoorUI>(includeInactive: true);
        ShowVersion();
        UpdateTileDoor();
        UpdatePieces();
        pausePanel.OnClosing += EndPause;
        if (backing != null) backing.HideState.OnValueChanged += UpdateHidden;
    }

    protected override void Frame()
    {
        PauseIfUnfocused();
        if (World.Input.KeysPressed.Contains(Key.Escape) && CanPause) OpenPausePanel();
    }

    protected override void ApplicationPaused(bool paused) => PauseIfUnfocused();

    protected override void Destroyed()
    {
        LensUtilities.FlushLens(ref unfocusedPause);
        if (IsInitialized && pausePanel.IsAlive()) pausePanel.OnClosing -= EndPause;
    }

    bool IsSettled
    {
        get
        {
            for (int i = 0; i < PanelAnimator.LayerCount; i++)
                if (PanelAnimator.IsInTransition(i)) return false;
            bool areDoorsOut = PanelAnimator.GetBool(DoorsAreAwayParameter) || PanelAnimator.GetBool(BottomHUDOut.Name);
            return PanelAnimator.IsInState(areDoorsOut ? DoorsOutState : DoorsInState, DoorsLayer)
                && tileDoorAnimator.IsInState(isTileDoorClosed ? TileDoorClosedState : TileDoorOpenState, TileDoorLayer)
                && doors.TrueForAll(static door => door.IsStill);
        }
    }

    bool CanPause => pausePanel.ModalFullyClosed.Current && !GetPauseHidden() && _loadingPanel.IsOffscreen;

    /// <summary>
    /// Pauses the battle when the player switches to another program. If the battle can't be paused yet, it is paused as soon as it can be, unless
    /// the player has gone on playing by then.
    /// </summary>
    void PauseIfUnfocused()
    {
        bool isPlaying = World.Input.Touches.Count > 0 || World.Input.KeysPressed.Contains(Key.Escape);
        isPlayerAway = World.Input.IsUnfocused || isPlayerAway && !isPlaying && pausePanel.ModalFullyClosed.Current;
        if (isPlayerAway && CanPause) OpenPausePanel();
        // Stops the fight without the pause panel, through which the player could leave the first battle. While the shutter is closed, nobody fights.
        if (World.Input.IsUnfocused && GetPauseHidden() && !isTileDoorClosed) unfocusedPause ??= PauseWithoutPanel();
        else LensUtilities.FlushLens(ref unfocusedPause);
    }

    ILens PauseWithoutPanel()
    {
        var pause = pauseGameService.PauseGame();
        pause.Always(audioPlayer.MuteBattle().Finish);
        return pause;
    }

    /// <summary>Moves the controls together with the background behind them.</summary>
    void UpdateHidden()
    {
        bool isHiding = backing!.HideState.TryGetCurrentValue(out var mode);
        TopHUDOut.ApplyBool(isHiding && mode == HUDHideMode.HidingAll);
        BottomHUDOut.ApplyBool(isHiding);
    }

    void EndPause()
    {
        if (pauseTileDoor == null) return;
        LensUtilities.FlushLens(ref pauseTileDoor);
        // The battle already goes on, so the first half of the animation, in which the lock turns, is skipped.
        if (!isTileDoorClosed) tileDoorAnimator.Play(TileDoorOpeningState, TileDoorLayer, normalizedTime: .5f);
        PanelAnimator.SetBool(IsPausedParameter, false);
    }

    void UpdatePieces()
    {
        OnPiecesChange();
        bool isPauseHidden = GetPauseHidden();
        (pauseGroup.Alpha, pauseGroup.Interactable) = (isPauseHidden ? 0 : 1, !isPauseHidden);
        PanelAnimator.SetBool(IsShadedParameter, GetShadeShown());
        bool areDoorsAway = GetAlienSwitchDoorHidden() && GetAbilityHidden(0) && GetAbilityHidden(1) && GetAbilityHidden(2);
        PanelAnimator.SetBool(DoorsAreAwayParameter, areDoorsAway);
        // Skips the animation while the loading screen hides it.
        if (areDoorsAway && _loadingPanel.IsDisplayingLoadScreen) PanelAnimator.Play(DoorsOutState, DoorsLayer);
    }

    void UpdateTileDoor()
    {
        bool isClosed = requestTileDoor.AnyLensesExist();
        tileDoorAnimator.SetBool(IsTileDoorClosedParameter, isClosed);
        if (isClosed == isTileDoorClosed) return;
        isTileDoorClosed = isClosed;
        if (isClosed) tileDoorSign.Object.SetActive(false);
        if (_loadingPanel.IsDisplayingLoadScreen) tileDoorAnimator.Play(isClosed ? TileDoorClosedState : TileDoorOpenState, TileDoorLayer);
        // The shutter makes no sound while the loading screen hides it.
        if (!_loadingPanel.IsOffscreen) return;
        if (isClosed) matchSoundManager?.PlayMetalDoorClose();
        else matchSoundManager?.PlayMetalDoorOpen();
    }

    IEnumerator WaitForTileDoor(string state, Deferred completion)
    {
        do yield return null;
        while (!tileDoorAnimator.IsInState(state, TileDoorLayer) || tileDoorAnimator.IsInTransition(TileDoorLayer));
        completion.Resolve();
    }

    IEnumerator WaitUntilSettled(Deferred completion)
    {
        do yield return null;
        while (!IsSettled);
        completion.Resolve();
    }

    static Lens RequestBlackOut(LensManager<Lens> lenses, SceneObject[] covers)
    {
        var lens = lenses.CreateLens();
        lens.Always(Show);
        Show();
        return lens;

        void Show()
        {
            foreach (var cover in covers)
                if (cover.IsAlive()) cover.SetActive(lenses.AnyLensesExist());
        }
    }

    void ShowVersion()
    {
        if (releaseBuildService is not { IsReleaseBuild: false } || versionPathProvider == null || !debugVersionTextContainer.IsAlive()) return;
        if (World.Resources.TryLoad<SceneObject>(versionPathProvider.TemplatePath) is { } version)
            instantiator.Copy(version, debugVersionTextContainer.Transform);
    }
}
