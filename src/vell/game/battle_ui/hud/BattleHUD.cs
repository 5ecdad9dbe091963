using System.Collections;
using Kestra.Vantrel.Util.AnimParameters;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.BattleUi;

/// <summary>
/// The frame of the battle's controls. Lenses hide, disable or highlight controls; a flag is set while any lens sets it. The controls ask for
/// their flags here whenever <see cref="OnPiecesChange"/> is raised.
/// </summary>
public sealed partial class BattleHUD : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/BattleHUD";
    internal const string IsPausedParameter = "Dive", IsShaded = "Shade", DoorsAreAway = "DoorsAway";
    internal const string IsTileDoorClosedParameter = "TileDoor", TileDoorClosedState = "BattleHUDTileAreaDoorActive", TileDoorOpenState = "BattleHUDTileAreaDoorInactive";
    internal const string TileDoorOpening = "BattleHUDTileAreaDoorOpening";
    internal const string DoorsIn = "BattleHUDDoorsIn", DoorsOut = "BattleHUDDoorsOut";
    internal const int TileDoorLayer = 1;
    const int DoorsLayer = 3;

    [Authored] public Animator PanelAnimator = null!;

    /// <summary>Animator parameters that send the upper or the lower controls off the screen.</summary>
    [Authored] public AnimParameterSelector TopHUDOut = new(), BottomHUDOut = new();
    [Authored] public SceneObject[] blackOutTop = [];
    [Authored] public SceneObject blackOutBottom = null!;
    [Authored] public SceneObject? debugVersionTextContainer;
    [Authored] public Animator tileDoorAnimator = null!;
    [Authored] public Image tileDoorSign = null!;
    [Authored] public CanvasGroup pauseGroup = null!;
    [Authored] public DoorHint doorHint = null!;

    [Inject] readonly PausePanel pausePanel = null!;
    [Inject] readonly LoadingPanel _loadingPanel = null!;
    [InjectOptional] readonly IReleaseBuildService? releaseBuildService;
    [InjectOptional] readonly IVersionPathProvider? versionPathProvider;
    [InjectOptional] readonly MatchSoundManager? matchSoundManager;
    [InjectOptional] readonly TileBackingUI? backing;
    [Inject] readonly Instantiator instantiator = null!;

    readonly LensManager<Lens> blackOutTopLenses = new(), blackOutBottomLenses = new();
    readonly LensManager<BattleHUDPieceLens> battleHUDPieceLenses = new();
    readonly LensManager<Lens> requestTileDoor = new();
    List<BattleDoorUI> doors = [];
    Lens? pauseShutter;
    bool isTileDoorClosed, isUnwatched;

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
        pauseShutter ??= RequestTileDoor();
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
        if (backing != null) backing.HideState.OnValueChanged += FollowBacking;
    }

    protected override void Frame()
    {
        PauseIfUnfocused();
        if (World.Input.KeysPressed.Contains(Key.Escape) && CanPause) OpenPausePanel();
    }

    protected override void ApplicationPaused(bool paused) => PauseIfUnfocused();

    protected override void Destroyed()
    {
        if (IsInitialized && pausePanel.IsAlive()) pausePanel.OnClosing -= EndPause;
    }

    bool IsSettled
    {
        get
        {
            for (int i = 0; i < PanelAnimator.LayerCount; i++)
                if (PanelAnimator.IsInTransition(i)) return false;
            bool areDoorsOut = PanelAnimator.GetBool(DoorsAreAway) || PanelAnimator.GetBool(BottomHUDOut.Name);
            return PanelAnimator.IsInState(areDoorsOut ? DoorsOut : DoorsIn, DoorsLayer)
                && tileDoorAnimator.IsInState(isTileDoorClosed ? TileDoorClosedState : TileDoorOpenState, TileDoorLayer)
                && doors.TrueForAll(static door => door.IsStill);
        }
    }

    bool CanPause => pausePanel.ModalFullyClosed.Current && !GetPauseHidden() && _loadingPanel.IsOffscreen;

    /// <summary>
    /// Pauses the fight when the player switches to another program. If that isn't possible at once and the player goes on playing before it is,
    /// the fight isn't paused.
    /// </summary>
    void PauseIfUnfocused()
    {
        bool isPlaying = World.Input.Touches.Count > 0 || World.Input.KeysPressed.Contains(Key.Escape);
        isUnwatched = World.Input.IsUnfocused || isUnwatched && !isPlaying && pausePanel.ModalFullyClosed.Current;
        if (isUnwatched && CanPause) OpenPausePanel();
    }

    /// <summary>Moves the controls together with the background behind them.</summary>
    void FollowBacking()
    {
        bool isHiding = backing!.HideState.TryGetCurrentValue(out var mode);
        TopHUDOut.ApplyBool(isHiding && mode == HUDHideMode.HidingAll);
        BottomHUDOut.ApplyBool(isHiding);
    }

    void EndPause()
    {
        if (pauseShutter == null) return;
        LensUtilities.FlushLens(ref pauseShutter);
        // The fight already goes on, so the first half of the animation, in which the lock turns, is skipped.
        if (!isTileDoorClosed) tileDoorAnimator.Play(TileDoorOpening, TileDoorLayer, .5f);
        PanelAnimator.SetBool(IsPausedParameter, false);
    }

    void UpdatePieces()
    {
        OnPiecesChange();
        bool isPauseHidden = GetPauseHidden();
        (pauseGroup.Alpha, pauseGroup.Interactable) = (isPauseHidden ? 0 : 1, !isPauseHidden);
        PanelAnimator.SetBool(IsShaded, GetShadeShown());
        bool areDoorsAway = GetAlienSwitchDoorHidden() && GetAbilityHidden(0) && GetAbilityHidden(1) && GetAbilityHidden(2);
        PanelAnimator.SetBool(DoorsAreAway, areDoorsAway);
        if (areDoorsAway && _loadingPanel.IsDisplayingLoadScreen) PanelAnimator.Play(DoorsOut, DoorsLayer);
    }

    void UpdateTileDoor()
    {
        bool isClosed = requestTileDoor.AnyLensesExist();
        tileDoorAnimator.SetBool(IsTileDoorClosedParameter, isClosed);
        if (isClosed == isTileDoorClosed) return;
        isTileDoorClosed = isClosed;
        if (isClosed) tileDoorSign.Object.SetActive(false);
        if (_loadingPanel.IsDisplayingLoadScreen) tileDoorAnimator.Play(isClosed ? TileDoorClosedState : TileDoorOpenState, TileDoorLayer);
        // The loading screen still hides the shutter, so it must not be heard.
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
