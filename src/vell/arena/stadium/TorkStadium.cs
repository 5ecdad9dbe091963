/*
 * Each display method looks up the views for its key, picks one at random and starts a coroutine
 * that waits for an optional transition, swaps the views and resolves a promise. The overloads
 * without a transition type count on the coroutine reaching the swap at once, and return the
 * resolved shot directly. A new request stops and cancels one that still waits. The shared fields
 * are updated before promises are resolved or cancelled, because code that listens to them may
 * request another view immediately.
 */
using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>The scenery of a battlefield as a whole. In the arena it also holds the views that show a match, one at a time.</summary>
public sealed partial class TorkStadium : Component, IStadium
{
    /// <summary>Tinted by the light of the environment.</summary>
    [Authored] internal List<Renderer> litScenery = [];

    [InjectOptional] readonly TorkStadiumLightingInfo? lightingInfo;
    [InjectOptional] readonly CombatCameraFocusSystem? focusSystem;

    /// <summary>
    /// Held while the current view wants the controls hidden, and released when that view is
    /// replaced or cleared.
    /// </summary>
    Lens? hideLens;
    /// <summary>
    /// The shot of the current view, which can be a matching view as well.
    /// </summary>
    Shot? currentSingleShot;
    Routine? transitionCoroutine;
    /// <summary>
    /// The promise of a request whose view hasn't appeared yet. Null once it has, so that the next
    /// request doesn't cancel a promise that was already resolved.
    /// </summary>
    Deferred? awaitedShot;
    TransitionShot? currentTransitionShot;

    [InjectOptional] public LaunchSequencePanel? LaunchSequencePanel { get; private set; }

    /// <summary>Null if no view is shown.</summary>
    public ITorkView? CurrentView { get; private set; }

    public IStadiumOneOffShot? DisplaySingleShotView(ViewType viewType, IBoutViewInfo boutInfo) =>
        GetIfResolved(DisplaySingleShotView(viewType, boutInfo, ShotTransitionType.None));

    public IStadiumOneOffShot? DisplaySingleShotView(string shotId, IBoutViewInfo boutInfo) =>
        GetIfResolved(DisplaySingleShotView(shotId, boutInfo, ShotTransitionType.None));

    public IStadiumOneOffShot? DisplayMatchingTransitionView(MatchingViewType viewType, IBoutViewInfo boutInfo) =>
        GetIfResolved(DisplayMatchingTransitionView(viewType, boutInfo, ShotTransitionType.None));

    public IStadiumMatchingShot? DisplayMatchingView(MatchingViewType viewType, IBoutViewInfo boutInfo) =>
        GetIfResolved(DisplayMatchingView(viewType, boutInfo, ShotTransitionType.None));

    public IPromise<IStadiumOneOffShot>? DisplaySingleShotView(ViewType viewType, IBoutViewInfo boutInfo, ShotTransitionType transitionType) =>
        TryPromiseShotFromList(singleShotViewsByType, viewType, boutInfo, transitionType, FinishActivatingOneOff, new Deferred<IStadiumOneOffShot>());

    public IPromise<IStadiumOneOffShot>? DisplaySingleShotView(string shotId, IBoutViewInfo boutInfo, ShotTransitionType transitionType) =>
        TryPromiseShotFromList(singleShotViewsByIdentifier, shotId, boutInfo, transitionType, FinishActivatingOneOff, new Deferred<IStadiumOneOffShot>());

    public IPromise<IStadiumOneOffShot>? DisplayMatchingTransitionView(
        MatchingViewType viewType, IBoutViewInfo boutInfo, ShotTransitionType transitionType) =>
        TryPromiseShotFromList(matchingTransitionViewsByType, viewType, boutInfo, transitionType, FinishActivatingOneOff, new Deferred<IStadiumOneOffShot>());

    /// <summary>
    /// Nothing completes the plain shot created here, so its promise stays pending until the view
    /// is replaced or cleared. It also has no hide mode, so no lens is requested for it.
    /// </summary>
    public IPromise<IStadiumMatchingShot>? DisplayMatchingView(
        MatchingViewType viewType, IBoutViewInfo boutInfo, ShotTransitionType transitionType) =>
        TryPromiseShotFromList(matchingViewsByType, viewType, boutInfo, transitionType, static _ => new Shot(), new Deferred<IStadiumMatchingShot>());

    /// <summary>Ends the current view. A view that still waits for its transition is shown all the same.</summary>
    public void ClearView()
    {
        LensUtilities.FlushLens(ref hideLens);
        TakeDownCurrentView();
        var previousShot = currentSingleShot;
        // Cleared before the cancellation, because a listener may show the next view right away,
        // and clearing afterwards would discard the shot of that view.
        currentSingleShot = null;
        previousShot?.Cancel();
    }

    protected override void Activated()
    {
        if (lightingInfo == null) return;
        foreach (var part in litScenery) part.Color = lightingInfo.Color;
    }

    /// <summary>
    /// Gives null both for a missing shot and for a promise that is still pending.
    /// </summary>
    static TShot? GetIfResolved<TShot>(IPromise<TShot>? shot) where TShot : class => shot?.IsResolved() == true ? shot.Result : null;

    IPromise<TShot>? TryPromiseShotFromList<TKey, TView, TShot>(
        Dictionary<TKey, List<TView>> map, TKey key, IBoutViewInfo boutInfo, ShotTransitionType transitionType, Func<TView, Shot> finish,
        Deferred<TShot> promise)
        where TKey : notnull where TView : Component, ITorkView where TShot : class
    {
        // Returns before anything is changed, so a request for a shot that doesn't exist leaves
        // the current view and a waiting request alone.
        if (!map.TryGetValue(key, out var views)) return null;
        var view = views[World.Random.Range(0, views.Count)];
        // Keeps a view that still waits for its transition from appearing after the one requested
        // now.
        StopRoutine(transitionCoroutine);
        var previousPromise = awaitedShot;
        awaitedShot = promise;
        StartRoutine(ref transitionCoroutine, DisplaySingle(view, boutInfo, transitionType, finish, promise));
        // Cancelled only after the new request is stored and started. If a listener then requests
        // yet another view, that call finds this request in awaitedShot, should it still wait, and
        // cancels it in turn.
        previousPromise?.Cancel();
        return promise;
    }

    IEnumerator DisplaySingle<TView, TShot>(
        TView view, IBoutViewInfo boutInfo, ShotTransitionType transitionType, Func<TView, Shot> finish, Deferred<TShot> promise)
        where TView : Component, ITorkView where TShot : class
    {
        // The previous request may have been stopped in the middle of its transition, which would
        // otherwise go on playing.
        currentTransitionShot?.Stop();
        currentTransitionShot = transitionType switch
        {
            ShotTransitionType.WipeFast => transitionWipeFast,
            ShotTransitionType.BoutEnd => boutEndTransition,
            _ => null,
        };
        // Without a transition the loop below is skipped, so there is no yield before the view is
        // shown. The loop ends as soon as the point is no longer pending, so a transition that
        // fails doesn't hold up the view.
        var transition = currentTransitionShot?.Play();
        while (transition?.TransitionPoint.IsPending() == true) yield return null;

        // Must come before the activation: the random choice can pick the view that is already
        // shown, and taking it down afterwards would hide it again.
        TakeDownCurrentView();
        view.Object.SetActive(true);
        view.BaseView.ActivateView(boutInfo);
        var shot = finish(view);
        CurrentView = view;
        // Kept in a local variable, because a listener of the promise below may already have put
        // another shot into the field by the time the old one is cancelled.
        var previousShot = currentSingleShot;
        currentSingleShot = shot;
        LensUtilities.FlushLens(ref hideLens);
        if (shot.HUDHideMode is { } mode) hideLens = focusSystem?.FocusOnEnvironment(mode);
        transition?.Hold.Finish();
        // Cleared before the promise is resolved, since a listener may make a new request, and
        // clearing later would erase it.
        awaitedShot = null;
        // TShot is one of the two interfaces of Shot.
        promise.Resolve((TShot)(object)shot);
        // Cancelled last: code that waited for the old shot may show the next one at once.
        previousShot?.Cancel();
    }

    /// <summary>
    /// Leaves the shot and the lens to the callers, which have to end them in an order of their
    /// own.
    /// </summary>
    void TakeDownCurrentView()
    {
        if (CurrentView == null) return;
        CurrentView.BaseView.DeactivateView();
        CurrentView.BaseView.Object.SetActive(false);
        CurrentView = null;
    }

    static Shot FinishActivatingOneOff(TorkSingleShotView view)
    {
        var shot = new Shot { HUDHideMode = view.HUDHideMode, WeightedHits = view.GenerateHitPromises() };
        // A shot that can't be played counts as complete. A shot that was taken down is cancelled by the code that did so.
        view.GetOrCreateFinishedPromise().Done(shot.Complete).Fail(error =>
        {
            if (error is not OperationCanceledException) shot.Complete();
        });
        return shot;
    }

    sealed class Shot : IStadiumOneOffShot, IStadiumMatchingShot
    {
        readonly Deferred completion = new();

        public HUDHideMode? HUDHideMode { get; init; }
        public IReadOnlyList<IHitController> WeightedHits { get; init; } = [];
        public IPromise IsComplete => completion;

        public void Complete()
        {
            // The view can finish after its shot was cancelled, and then there is nothing left to
            // resolve.
            if (completion.IsPending()) completion.Resolve();
        }

        /// <summary>
        /// Also reached by shots that have completed, because a finished shot stays in
        /// currentSingleShot until its view is replaced or cleared.
        /// </summary>
        public void Cancel() => completion.Cancel();
    }
}
