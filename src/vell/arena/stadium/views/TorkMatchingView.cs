using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Shows both aliens while their teams prepare, as long as it takes.</summary>
public sealed class TorkMatchingView : Component, ITorkView, IBoutViewLifetimeListener
{
    [Inject] readonly ShotCamera brain = null!;
    [Inject] readonly TimelineSequencer updater = null!;
    [Inject] readonly TorkBattleLine battleLine = null!;

    Deferred finishedDeferred = new();

    public TorkMatchingView() => finishedDeferred.Resolve();

    [Inject] public TorkActivatableView BaseView { get; private set; } = null!;

    /// <summary>Resolved while no bout is shown.</summary>
    public IPromise GetOrCreateFinishedPromise() => finishedDeferred;

    /// <summary>Of the view as it plays now.</summary>
    public List<IPromise<DiscreteWeightedHit>> GenerateHitPromises() =>
        [.. Enumerable.Range(0, updater.LogicSequenceSegments.Count).Select(updater.PromiseHit)];

    public void BoutViewActivating(IBoutViewInfo info)
    {
        var finished = finishedDeferred = new();
        if (info.Extras.TryResolve<SpinDirectionShotInfo>(out var spin, optional: true))
        {
            if (spin.ReverseLeftSpinDirection) ReverseSpin(isLeft: true);
            if (spin.ReverseRightSpinDirection) ReverseSpin(isLeft: false);
        }
        updater.Play(brain, info).Always(() =>
        {
            if (finished.IsPending()) finished.Resolve();
        });
    }

    public void BoutViewDeactivated(IBoutViewInfo info) => updater.Stop();

    /// <summary>The alien circles the other way round until the view is down.</summary>
    void ReverseSpin(bool isLeft)
    {
        var lens = battleLine.CreateEllipticalPathLens(isLeft);
        lens.SetData(TorkEllipticalPath.Default with { VelocityScaleDegrees = -1 });
        finishedDeferred.Always(lens.Finish);
    }
}
