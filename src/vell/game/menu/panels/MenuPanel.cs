using System.Collections;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>
/// Base class of tabs and of the screens in front of them. Both make room while another screen lies in front of them ("dive") and while a reward is
/// shown ("sequence"), and can be used only while they are fully visible. Overrides of the hooks must call the base.
/// </summary>
public abstract class MenuPanel : VantrelInitializableBehaviour, IPanel
{
    internal const string IsShown = "Active", IsDived = "Dive", IsInSequence = "Sequence";

    /// <summary>The lens with the highest priority decides whether the panel can be used.</summary>
    const int InactivePriority = 99, SequencePriority = 100;

    [Authored] public Animator PanelAnimator = null!;
    [Authored] public CanvasGroup interactionGroup = null!;

    /// <summary>Holds what the screen shows.</summary>
    [Authored] public UIRect MainPanel = null!;
    [Authored] public string ActiveStateName = "";
    [Authored] public string InactiveStateName = "";
    [Authored] public string DivingStateName = "";
    [Authored] public string SequenceStateName = "";

    [InjectOptional] readonly IPanelNavigationController? navController;

    readonly LensManager<NavigablePanelInteractionLens> interactionLenses = new();
    readonly LensManager<Lens> isSequenceLenses = new();
    readonly List<IPanelLifetimeListener> panelLifetimeListeners = [];
    NavigablePanelInteractionLens? inactiveLens, sequenceLens;
    Routine? dive, sequence;
    DepthPanel? depthPanel;
    bool isPrepared, isDiving;

    public event Action? OnFullyInSequence;

    public ILens RequestSequenceLens()
    {
        Initialize();
        var lens = isSequenceLenses.CreateLens();
        lens.Always(UpdateSequence);
        UpdateSequence();
        return lens;
    }

    public void SetDive(bool setTo)
    {
        Initialize();
        isDiving = setTo;
        StopRoutine(dive);
        // The screen in front may be closed when this one is already leaving, too. Then it needn't come back.
        if (IsLeaving) SetAnimatorBool(IsDived, false);
        else StartRoutine(ref dive, setTo ? EnterDive() : ReturnFromDive());
    }

    public abstract bool IsFullyActive();

    /// <summary>Whether the panel is being closed for good. It then no longer makes way for other screens, nor comes back after them.</summary>
    protected virtual bool IsLeaving => false;

    /// <summary>
    /// Prepares the panel to appear. <see cref="FinishLeaving"/> undoes each preparation exactly once, even if the player turns back halfway.
    /// </summary>
    protected PanelActivationContext BeginArriving()
    {
        if (isPrepared) FinishLeaving(new(ShouldCleanUp: false));
        isPrepared = true;
        var context = new PanelActivationContext();
        BeforeActivation(context);
        return context;
    }

    protected void FinishLeaving(PanelDeactivationContext context)
    {
        isPrepared = false;
        // A panel that was closed for good no longer lies behind another one.
        isDiving &= !context.ShouldCleanUp;
        AfterInactivation(context);
    }

    /// <summary>Shows a screen in front of this one, which makes way for it. The screen must have been created with <see cref="EndDive"/> as its callback for going back.</summary>
    protected void OpenInFront(DepthPanel panel)
    {
        depthPanel = panel;
        SetDive(true);
        panel.SetActive(true);
    }

    protected virtual void EndDive()
    {
        SetDive(false);
        depthPanel?.SetActive(false);
        depthPanel = null;
    }

    protected override void Initialized()
    {
        Object.GetAllInChildren(panelLifetimeListeners, includeInactive: true);
        interactionLenses.Request(interactionGroup, priority: 0, interactable: true, blocksRaycasts: true);
    }

    protected virtual void BeforeActivation(PanelActivationContext context)
    {
        World.Notify(panelLifetimeListeners, listener => listener.BeforeActivation(context));
    }

    protected virtual void AfterActivation(PanelActivationContext context)
    {
        // Stays disabled if another screen has opened in front while this one was still appearing.
        if (!isDiving) LensUtilities.FlushLens(ref inactiveLens);
        World.Notify(panelLifetimeListeners, listener => listener.AfterActivation(context));
    }

    protected virtual void BeforeInactivation(PanelDeactivationContext context)
    {
        DisableInteraction();
        World.Notify(panelLifetimeListeners, listener => listener.BeforeInactivation(context));
    }

    protected virtual void AfterInactivation(PanelDeactivationContext context)
    {
        World.Notify(panelLifetimeListeners, listener => listener.AfterInactivation(context));
    }

    /// <summary>Makes the panel ignore touches. Its buttons don't look disabled.</summary>
    protected virtual void BeforeSequence() =>
        sequenceLens ??= interactionLenses.Request(interactionGroup, SequencePriority, interactable: true, blocksRaycasts: false);

    protected virtual void AfterSequence() => LensUtilities.FlushLens(ref sequenceLens);

    /// <summary>Disables the panel until it has fully appeared again.</summary>
    protected void DisableInteraction() => inactiveLens ??= interactionLenses.Request(interactionGroup, InactivePriority, interactable: false, blocksRaycasts: false);

    /// <summary>Hides the panel as for a reward, or brings it back, regardless of the lenses.</summary>
    protected virtual void ApplySequence(bool setTo)
    {
        StopRoutine(sequence);
        if (IsActiveAndEnabled) StartRoutine(ref sequence, setTo ? EnterSequence() : ReturnFromSequence());
        else if (!setTo)
        {
            // The panel has been closed in the meantime. Resets it, so that it appears as usual the next time.
            SetAnimatorBool(IsInSequence, false);
            AfterSequence();
        }
    }

    /// <summary>Sets a parameter of the animator, which runs at the current speed of transitions.</summary>
    protected void SetAnimatorBool(string parameter, bool value)
    {
        PanelAnimator.Speed = navController?.GetPanelAnimationRate() ?? 1;
        PanelAnimator.SetBool(parameter, value);
    }

    /// <summary>Whether the animator is in the state. A transition that is still running counts as well, whatever its target.</summary>
    protected bool HasReached(string state) => PanelAnimator.IsInState(state) || PanelAnimator.IsInTransition();
    bool HasPlayed(string state) => PanelAnimator.IsInState(state) && PanelAnimator.NormalizedTime() >= 1;

    void UpdateSequence()
    {
        if (this.IsAlive()) ApplySequence(isSequenceLenses.AnyLensesExist());
    }

    IEnumerator EnterDive()
    {
        var context = new PanelDeactivationContext(ShouldCleanUp: false);
        BeforeInactivation(context);
        SetAnimatorBool(IsDived, true);
        while (!HasPlayed(DivingStateName)) yield return null;
        FinishLeaving(context);
    }

    IEnumerator ReturnFromDive()
    {
        var context = BeginArriving();
        SetAnimatorBool(IsDived, false);
        while (!HasReached(ActiveStateName)) yield return null;
        AfterActivation(context);
    }

    IEnumerator EnterSequence()
    {
        BeforeSequence();
        SetAnimatorBool(IsInSequence, true);
        while (!HasPlayed(SequenceStateName)) yield return null;
        OnFullyInSequence?.Invoke();
    }

    IEnumerator ReturnFromSequence()
    {
        SetAnimatorBool(IsInSequence, false);
        while (!PanelAnimator.IsInState(ActiveStateName)) yield return null;
        AfterSequence();
    }
}
