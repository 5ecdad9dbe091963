using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>Makes its queue forget the segments that it has played, so that they can't be repeated. It finishes as soon as it is started.</summary>
public class CheckPointSegment(int priority)
    : BaseSegment(new(Interruptable: false, CheckPoint: true, Disposable: true, priority)), IFinishableQueueSegment
{
    readonly Deferred segmentFinished = new();

    public event Action? OnQueueSegmentStarted;
    public event Action? OnQueueSegmentFinished;

    public override string SegmentName => "Check Point";
    public override IPromise SegmentFinished => segmentFinished;

    public override void StartSegment()
    {
        OnQueueSegmentStarted?.Invoke();
        // This also finishes the segment.
        StopSegment();
    }

    public override void StopSegment()
    {
        OnQueueSegmentFinished?.Invoke();
        segmentFinished.Resolve();
    }

    /// <summary>Like <see cref="StopSegment"/>, but resolves the promise before it raises the event.</summary>
    public void FinishSegment()
    {
        segmentFinished.Resolve();
        OnQueueSegmentFinished?.Invoke();
    }
}
