using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>A shot that is played once: a launch, blows, the end of a bout.</summary>
public sealed class TorkSingleShotView : Component, ITorkView, IBoutViewInitializer
{
    [Inject] readonly ShotCamera brain = null!;
    [Inject] readonly TimelineSequencer updater = null!;
    [Inject] readonly TorkSingleShotViewInstaller settings = null!;

    Deferred finishedDeferred = new();

    public TorkSingleShotView() => finishedDeferred.Resolve();

    [Inject] public TorkActivatableView BaseView { get; private set; } = null!;

    /// <summary>By which the shot is asked for, where it has no type.</summary>
    public IReadOnlyList<string> Identifiers => settings.Identifiers;

    /// <summary>Null: the controls stay.</summary>
    public HUDHideMode? HUDHideMode => settings.HideHUD ? settings.HideMode : null;

    /// <summary>Resolved while nothing is played. Whoever takes the shot down early has it rejected with "Canceled".</summary>
    public IPromise GetOrCreateFinishedPromise() => finishedDeferred;

    public void BoutViewActivated(IBoutViewInfo boutInfo)
    {
        var finished = finishedDeferred = new();
        updater.Play(brain, boutInfo)
            .Done(() =>
            {
                if (finished.IsPending()) finished.Resolve();
            })
            .Fail(error =>
            {
                if (finished.IsPending()) finished.Reject(error);
            });
    }

    public void BoutViewDeactivating(IBoutViewInfo boutInfo)
    {
        // First, or the stopped timeline would reject it.
        finishedDeferred.Cancel();
        updater.Stop();
    }

    /// <summary>Of the shot as it plays now.</summary>
    public List<IHitController> GenerateHitPromises() =>
        [.. Enumerable.Range(0, updater.LogicSequenceSegments.Count).Select(index => new SingleShotViewHitController(updater, index))];

    sealed class SingleShotViewHitController(TimelineSequencer updater, int index) : IHitController
    {
        public IPromise<DiscreteWeightedHit> HitPromise { get; } = updater.PromiseHit(index);
        public float SecondsLeft => updater.SecondsLeftOf(index);
        public ILens RequestLoop() => updater.RequestLoop(index);
        public ILens RequestPauseAtStart() => updater.RequestPauseAtStartOf(index);
        public void SkipToNormalizedTime(float normalizedTimeInSequence) => updater.PlayFromSequence(index, normalizedTimeInSequence);
    }
}
