using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>
/// Base class of all modals. While its animator opens or closes it, a modal blocks touches but can't be used. To learn when that has ended, watch
/// <see cref="ModalFullyClosed"/> or override the four hooks. Overrides must call the base.
/// </summary>
public class MenuModal : FrontWindow, IMenuModal
{
    internal const string IsOpen = "Active", IsAway = "TransitionOff", OpenState = "MenuModalActive", ClosedState = "MenuModalInactive";

    [Authored] public List<IPanelLifetimeListener> panelLifetimeListeners = [];
    [Authored] public Animator modalAnimator = null!;
    [Authored] public CanvasGroup canvasGroup = null!;

    readonly LensManager<NavigablePanelInteractionLens> interactionLenses = new();
    readonly DiscernibleStruct<bool> modalFullyClosed = new(true);
    NavigablePanelInteractionLens? openToggleLens, activeLens, slideTransitionLens;
    Routine? transition;

    /// <summary>Whether the latest call of <see cref="OnBeginOpenModal"/> has reached this class.</summary>
    bool hasBegunToOpen;

    public virtual bool ModalFullyOpen => modalAnimator.IsInState(OpenState);

    public IDiscernibleValue<bool> ModalFullyClosed
    {
        get
        {
            Initialize();
            return modalFullyClosed;
        }
    }

    public virtual void OpenModal() => StartTransition(OpenOverFrames());
    public virtual void CloseModal() => StartTransition(CloseOverFrames());

    public virtual void SetTransitionState(bool setTo)
    {
        if (setTo) slideTransitionLens ??= CreateLens(3, interactable: false, blocksRaycasts: false);
        else LensUtilities.FlushLens(ref slideTransitionLens);
        if (setTo) LeaveForeground();
        else if (!ModalFullyClosed.Current) EnterForeground();
        modalAnimator.SetBool(IsAway, setTo);
    }

    protected override void Initialized()
    {
        base.Initialized();
        // Never finished: it applies while the modal is closed.
        CreateLens(0, interactable: false, blocksRaycasts: false);
    }

    protected virtual void OnBeginOpenModal(PanelActivationContext context)
    {
        hasBegunToOpen = true;
        Initialize();
        if (slideTransitionLens == null) EnterForeground();
        modalFullyClosed.UpdateValue(false);
        openToggleLens ??= CreateLens(1, interactable: false, blocksRaycasts: true);
        World.Notify(panelLifetimeListeners, listener => listener.BeforeActivation(context));
    }

    protected virtual void OnFinishOpenModal(PanelActivationContext context)
    {
        activeLens ??= CreateLens(2, interactable: true, blocksRaycasts: true);
        World.Notify(panelLifetimeListeners, listener => listener.AfterActivation(context));
    }

    protected virtual void OnBeginCloseModal(PanelDeactivationContext context)
    {
        LensUtilities.FlushLens(ref activeLens);
        World.Notify(panelLifetimeListeners, listener => listener.BeforeInactivation(context));
    }

    protected virtual void OnFinishCloseModal(PanelDeactivationContext context)
    {
        Initialize();
        LensUtilities.FlushLens(ref openToggleLens);
        LeaveForeground();
        World.Notify(panelLifetimeListeners, listener => listener.AfterInactivation(context));
        modalFullyClosed.UpdateValue(true);
    }

    protected internal sealed override void EscapePressed()
    {
        if (ModalFullyOpen) Dismiss();
    }

    /// <summary>Called for Escape while the modal is open. Does nothing where the player has to choose.</summary>
    protected virtual void Dismiss() { }

    /// <summary>Releases what would outlive the modal.</summary>
    protected virtual void BeforeDestroy() { }

    protected override void Destroyed() => BeforeDestroy();

    /// <summary>Stops the previous transition: a modal that is closed while it still opens never reports that it has opened.</summary>
    void StartTransition(IEnumerator steps)
    {
        StopRoutine(transition);
        StartRoutine(ref transition, steps);
    }

    IEnumerator OpenOverFrames()
    {
        var context = new PanelActivationContext();
        hasBegunToOpen = false;
        OnBeginOpenModal(context);
        if (!hasBegunToOpen) World.Log.Error($"{GetType().Name}.{nameof(OnBeginOpenModal)} must call the base method", this);
        modalAnimator.SetBool(IsOpen, true);
        while (!IsResting(OpenState)) yield return null;
        OnFinishOpenModal(context);
    }

    IEnumerator CloseOverFrames()
    {
        var context = new PanelDeactivationContext(ShouldCleanUp: true);
        OnBeginCloseModal(context);
        modalAnimator.SetBool(IsOpen, false);
        while (!IsResting(ClosedState)) yield return null;
        OnFinishCloseModal(context);
    }

    bool IsResting(string state) => modalAnimator.IsInState(state) && !modalAnimator.IsInTransition();

    /// <summary>Of several lenses, the one with the highest priority decides.</summary>
    NavigablePanelInteractionLens CreateLens(int priority, bool interactable, bool blocksRaycasts) =>
        interactionLenses.Request(canvasGroup, priority, interactable, blocksRaycasts);
}
