using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Shows both aliens for as long as their teams prepare.</summary>
public sealed class TorkMatchingView : Component, ITorkView, IBoutViewLifetimeListener
{
    [Inject] readonly ShotCamera shotCamera = null!;
    [Inject] readonly TimelineSequencer sequencer = null!;
    [Inject] readonly TorkBattleLine battleLine = null!;

    Deferred finishedDeferred = new();

    public TorkMatchingView() => finishedDeferred.Resolve();

    [Inject] public TorkActivatableView BaseView { get; private set; } = null!;

    /// <summary>Resolved while no bout is shown.</summary>
    public IPromise GetOrCreateFinishedPromise() => finishedDeferred;

    /// <summary>Returns the hits of the view as it plays now.</summary>
    public List<IPromise<DiscreteWeightedHit>> GenerateHitPromises() =>
        [.. Enumerable.Range(0, sequencer.LogicSequenceSegments.Count).Select(sequencer.PromiseHit)];

    public void BoutViewActivating(IBoutViewInfo info)
    {
        var completion = finishedDeferred = new();
        if (info.Extras.TryResolve<SpinDirectionShotInfo>(out var spin, optional: true))
        {
            if (spin.ReverseLeftSpinDirection) ReverseSpin(isLeft: true);
            if (spin.ReverseRightSpinDirection) ReverseSpin(isLeft: false);
        }
        sequencer.Play(shotCamera, info).Always(() =>
        {
            if (completion.IsPending()) completion.Resolve();
        });
    }

    public void BoutViewDeactivated(IBoutViewInfo info) => sequencer.Stop();

    /// <summary>Makes the alien circle in the opposite direction until the view ends.</summary>
    void ReverseSpin(bool isLeft)
    {
        var lens = battleLine.CreateEllipticalPathLens(isLeft);
        lens.SetData(TorkEllipticalPath.Default with { VelocityScaleDegrees = -1 });
        finishedDeferred.Always(lens.Finish);
    }
}
