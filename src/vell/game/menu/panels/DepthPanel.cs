using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Menu;

/// <summary>
/// Base class of the screens that open in front of a tab or of one another. The <see cref="Factory{T}"/> pushes the screen and gives it a back button.
/// The caller must show it with <see cref="SetActive"/>, and hide it when the player goes back.
/// </summary>
public abstract class DepthPanel : MenuPanel, IDepthPanel
{
    /// <summary>Scrolls halfway down and back when the screen appears, to show that there is more below.</summary>
    [Authored] public ScrollView? ContentScrollView;

    [InjectOptional] readonly BackButtonController? backButtonController;

    readonly List<IPanelCancelResponder> cancelResponders = [];
    Action? onCancel;

    // The first hides all back buttons during a sequence. The others disable this screen's back button, during a sequence and during a transition.
    ILens? hideLens, sequenceBackLens, panelBackLens;
    Routine? transition, scrollHint;
    Deferred? transitionDone;
    bool isLeaving;

    /// <summary>Null if the screen isn't reused.</summary>
    PoolingService? pool;

    public event Action? OnSelectionListModification;

    protected override bool IsLeaving => isLeaving;

    /// <summary>The button that closes this screen; null while the screen isn't open.</summary>
    protected BackButton? BackButton { get; private set; }

    public virtual IPromise SetActive(bool setTo)
    {
        Initialize();
        StopRoutine(transition);
        isLeaving = !setTo;
        if (transitionDone?.IsPending() == true) transitionDone.Resolve();
        var done = transitionDone = new();
        StartRoutine(ref transition, setTo ? Arrive(done) : Leave(done));
        return done;
    }

    public void Cancel()
    {
        onCancel?.Invoke();
        World.Notify(cancelResponders, static responder => responder.OnCancel());
    }

    public override bool IsFullyActive() => PanelAnimator.IsInState(ActiveStateName) && !PanelAnimator.IsInTransition();

    /// <summary>Hides the screen as for a sequence of rewards, or brings it back, without a lens. Used when the scene is about to change.</summary>
    public void SetSequence(bool setTo) => ApplySequence(setTo);

    /// <summary>Closes the screen as if the player had tapped the back button.</summary>
    protected void GoBack() => BackButton?.Button.Click();

    /// <summary>Tells the list from which this screen was opened that an element was removed.</summary>
    protected void ModifySelection() => OnSelectionListModification?.Invoke();

    protected override void Initialized()
    {
        base.Initialized();
        Object.GetAllInChildren(cancelResponders, includeInactive: true);
        DisableInteraction();
    }

    protected override void ApplySequence(bool setTo)
    {
        base.ApplySequence(setTo);
        if (setTo)
        {
            hideLens ??= backButtonController?.RequestHiddenLens();
            sequenceBackLens ??= BackButton?.RequestButtonNonInteractable();
            return;
        }
        LensUtilities.FlushLens(ref hideLens);
        LensUtilities.FlushLens(ref sequenceBackLens);
    }

    protected override void BeforeActivation(PanelActivationContext context)
    {
        panelBackLens ??= BackButton?.RequestButtonNonInteractable();
        base.BeforeActivation(context);
    }

    protected override void AfterActivation(PanelActivationContext context)
    {
        LensUtilities.FlushLens(ref panelBackLens);
        base.AfterActivation(context);
    }

    protected override void BeforeInactivation(PanelDeactivationContext context)
    {
        panelBackLens ??= BackButton?.RequestButtonNonInteractable();
        base.BeforeInactivation(context);
    }

    /// <summary>Called when the screen has disappeared. Overrides must call the base first, and then release what the screen has used.</summary>
    protected virtual void CleanPanel()
    {
        BackButton = null;
        LensUtilities.FlushLens(ref panelBackLens);
    }

    protected override void Destroyed() => LensUtilities.FlushLens(ref hideLens);

    IEnumerator Arrive(Deferred done)
    {
        var context = BeginArriving();
        SetAnimatorBool(IsShown, true);
        if (ContentScrollView.IsAlive()) StartRoutine(ref scrollHint, HintAtMore(ContentScrollView));
        while (!HasReached(ActiveStateName)) yield return null;
        AfterActivation(context);
        done.Resolve();
    }

    IEnumerator Leave(Deferred done)
    {
        var context = new PanelDeactivationContext(ShouldCleanUp: true);
        BeforeInactivation(context);
        SetAnimatorBool(IsShown, false);
        while (!HasReached(InactiveStateName)) yield return null;
        FinishLeaving(context);
        StopRoutine(scrollHint);
        CleanPanel();
        pool?.Release(this);
        done.Resolve();
    }

    /// <summary>Scrolls halfway down and back to the top.</summary>
    IEnumerator HintAtMore(ScrollView scroll)
    {
        const float Duration = .8f, Distance = .5f;
        yield return new WaitSeconds(.2f);
        for (float time = 0; time < Duration && !scroll.IsScrolling; time += World.Time.Delta)
        {
            // From -1 to 1; the list is farthest down at 0. The higher power lets it start gently.
            float phase = 2 * time / Duration - 1;
            scroll.VerticalPosition = 1 - Distance * MathF.Pow(1 - phase * phase, time > Duration / 2 ? 1 : 2);
            yield return null;
        }
        if (!scroll.IsScrolling) scroll.VerticalPosition = 1;
    }

    /// <summary>Opens screens of one type. Closed screens are reused.</summary>
    public abstract class Factory<T>(DepthPanelServices services, string template, int madeInAdvance = 0)
        : PooledFactory<T>(services.Instantiator, services.Pool, services.Pool.Transform, template, madeInAdvance) where T : DepthPanel
    {
        /// <param name="onClose">Called when the player goes back. It must bring back the screen below and hide this one.</param>
        protected T Open(Action onClose, Action<T>? configure = null)
        {
            var panel = Claim();
            panel.pool = services.Pool;
            panel.Transform.SetParent(null, keepWorldPlace: false);
            // In front of all other screens, but not of what always stays in front, such as the pointing finger.
            panel.Object.Get<CameraDepthSorterCanvas>()!.Layer = services.DepthManager.GetCurrentMaxLayer(overrideLayerable: false) + 1;
            configure?.Invoke(panel);
            services.Navigation.PushDepthPanel(panel);
            panel.onCancel = onClose;
            panel.BackButton = services.BackButtons.Create(services.Navigation.PopPanel, services.Navigation.GetHighlight());
            return panel;
        }
    }
}
