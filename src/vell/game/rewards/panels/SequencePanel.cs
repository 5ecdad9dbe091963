using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.Rewards;

/// <summary>
/// The base of the full screens that follow one another and show what was won, sold or offered. An active screen receives all touches, and all
/// screens run at the speed that the player asks for. Overrides must call the base method first.
/// </summary>
public class SequencePanel : FrontWindow, ISequencePanel
{
    internal const string IsShownParameter = "Active", IsHiddenParameter = "Hidden", IsFinalParameter = "Final";
    internal const string ShownState = "SequencePanelActive", AwayState = "SequencePanelInactive";

    [Authored] public Animator PanelAnimator = null!;
    [Authored] public CanvasGroup interactionGroup = null!;
    [Authored] public LayoutGroup? MainPanelMargins;

    /// <summary>Whether the player's currencies stay visible.</summary>
    [Authored] public bool ShowsHUDWhileActive = true;

    /// <summary>Speeds up all reward screens while it is active, for players in a hurry.</summary>
    [Authored] public SceneObject? LensConfig;

    [Inject] readonly InterfaceAnimationSpeedController speedController = null!;
    [InjectOptional] readonly GameHud? HUD;

    readonly LensManager<NavigablePanelInteractionLens> interactionLenses = new();
    readonly LensManager<Lens> hiddenLenses = new();
    NavigablePanelInteractionLens? sequenceLens;
    GameHUDLens? HUDHold;
    Routine? transition;

    public event Action? OnClean;

    public virtual bool IsComplete { get; private set; } = true;
    public virtual bool IsFullyActive { get; private set; }
    public virtual bool IsFinishedAndOffscreen { get; private set; } = true;

    /// <summary>How many times faster than usual all animations run.</summary>
    protected float speedMultiplier { get; private set; } = 1;

    public virtual void SetActive(bool setTo, bool skipIn)
    {
        Initialize();
        StopRoutine(transition);
        StartRoutine(ref transition, setTo ? Enter(skipIn) : Exit());
    }

    public virtual void SetFinal() => PanelAnimator.SetBool(IsFinalParameter, true);

    /// <summary>Marks the panel as complete.</summary>
    public void TapPanel() => IsComplete = true;

    /// <summary>Speeds up all reward screens until this panel has left.</summary>
    public void SpeedUp() => LensConfig?.SetActive(true);

    /// <summary>Moves the panel out of sight until the lens is finished.</summary>
    public Lens RequestHidden()
    {
        var lens = hiddenLenses.CreateLens();
        lens.Always(UpdateHidden);
        UpdateHidden();
        return lens;
    }

    public void EndInteraction() => LensUtilities.FlushLens(ref sequenceLens);

    protected override void Initialized()
    {
        base.Initialized();
        interactionLenses.Request(interactionGroup, priority: 0, interactable: true, blocksRaycasts: false);
    }

    protected override void InitializedThenEnabled()
    {
        speedController.onSeqencePanelSpeedChange += UpdateSpeed;
        UpdateSpeed();
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        LensUtilities.FlushLens(ref HUDHold);
        if (IsInitialized) speedController.onSeqencePanelSpeedChange -= UpdateSpeed;
    }

    protected virtual void OnBeginEnter() { }
    protected virtual void OnFullyActive() => ActivateInteraction();
    protected virtual void OnBeginExit() => EndInteraction();

    /// <summary>Called when the panel has left the screen and is no longer active, just before <see cref="CleanPanel"/>.</summary>
    protected virtual void OnFullyActiveAndOffscreen() { }

    protected virtual void CleanPanel()
    {
        OnClean?.Invoke();
        LensConfig?.SetActive(false);
        LensUtilities.FlushLens(ref HUDHold);
    }

    /// <summary>Takes the given time, at the panel's speed. In each frame the callback receives the fraction that has passed, from 0 to 1.</summary>
    protected IEnumerator RunFor(float seconds, Action<float>? onProgress = null)
    {
        for (float elapsed = 0; elapsed < seconds; elapsed += World.Time.Delta * speedMultiplier)
        {
            onProgress?.Invoke(elapsed / seconds);
            yield return null;
        }
        onProgress?.Invoke(1);
    }

    IEnumerator Enter(bool skipIn)
    {
        EnterForeground();
        ActivateInteraction();
        (IsComplete, IsFinishedAndOffscreen) = (false, false);
        PanelAnimator.SetBool(IsShownParameter, true);
        OnBeginEnter();
        if (HUD.IsAlive()) HUDHold ??= HUD.RequestLens(priority: 1, ShowsHUDWhileActive, IsInteractable: false);
        if (skipIn) PanelAnimator.Play(ShownState);
        while (!PanelAnimator.IsInState(ShownState)) yield return null;
        OnFullyActive();
        IsFullyActive = true;
    }

    IEnumerator Exit()
    {
        IsFullyActive = false;
        OnBeginExit();
        PanelAnimator.SetBool(IsShownParameter, false);
        while (!PanelAnimator.IsInState(AwayState)) yield return null;
        LeaveForeground();
        IsFinishedAndOffscreen = true;
        OnFullyActiveAndOffscreen();
        CleanPanel();
    }

    void ActivateInteraction() => sequenceLens ??= interactionLenses.Request(interactionGroup, priority: 100, interactable: true, blocksRaycasts: true);
    void UpdateHidden() => PanelAnimator.SetBool(IsHiddenParameter, hiddenLenses.AnyLensesExist());

    void UpdateSpeed()
    {
        speedMultiplier = speedController.GetSequencePanelSpeed();
        PanelAnimator.Speed = speedMultiplier;
    }
}
