using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>A camera shot that is played once, such as a launch, blows, or the end of a bout.</summary>
public sealed class TorkSingleShotView : Component, ITorkView, IBoutViewInitializer
{
    [Inject] readonly ShotCamera shotCamera = null!;
    [Inject] readonly TimelineSequencer sequencer = null!;
    [Inject] readonly TorkSingleShotViewInstaller settings = null!;

    Deferred finishedDeferred = new();

    public TorkSingleShotView() => finishedDeferred.Resolve();

    [Inject] public TorkActivatableView BaseView { get; private set; } = null!;

    /// <summary>The names by which a shot without a type is requested.</summary>
    public IReadOnlyList<string> Identifiers => settings.Identifiers;

    /// <summary>Null if the controls stay visible.</summary>
    public HUDHideMode? HUDHideMode => settings.HideHUD ? settings.HideMode : null;

    /// <summary>Resolved while nothing is played. Rejected with "Canceled" if the shot is taken down early.</summary>
    public IPromise GetOrCreateFinishedPromise() => finishedDeferred;

    public void BoutViewActivated(IBoutViewInfo boutInfo)
    {
        var completion = finishedDeferred = new();
        sequencer.Play(shotCamera, boutInfo)
            .Done(() =>
            {
                if (completion.IsPending()) completion.Resolve();
            })
            .Fail(error =>
            {
                if (completion.IsPending()) completion.Reject(error);
            });
    }

    public void BoutViewDeactivating(IBoutViewInfo boutInfo)
    {
        // Cancels the promise first, or it would be rejected because the timeline stops.
        finishedDeferred.Cancel();
        sequencer.Stop();
    }

    /// <summary>Returns the hits of the shot as it plays now.</summary>
    public List<IHitController> GenerateHitPromises() =>
        [.. Enumerable.Range(0, sequencer.LogicSequenceSegments.Count).Select(index => new SingleShotViewHitController(sequencer, index))];

    sealed class SingleShotViewHitController(TimelineSequencer sequencer, int index) : IHitController
    {
        public IPromise<DiscreteWeightedHit> HitPromise { get; } = sequencer.PromiseHit(index);
        public float SecondsLeft => sequencer.SecondsLeftOf(index);
        public ILens RequestLoop() => sequencer.RequestLoop(index);
        public ILens RequestPauseAtStart() => sequencer.RequestPauseAtStartOf(index);
        public void SkipToNormalizedTime(float normalizedTimeInSequence) => sequencer.PlayFromSequence(index, normalizedTimeInSequence);
    }
}
