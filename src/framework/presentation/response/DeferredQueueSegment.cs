using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>A segment that creates its task when it is started, and finishes when the task completes, fails or is cancelled.</summary>
public class DeferredQueueSegment : BaseSegment
{
    readonly Func<CancellationToken, IVantrelWrapper?, Task> generator;
    readonly IVantrelWrapper? extras;
    readonly Deferred isFinished;
    CancellationTokenSource? cancellationSource;
    int startCount;

    /// <param name="extras">Passed to the generator. Observers of a queue get <see cref="BaseSegment.Extras"/> instead.</param>
    public DeferredQueueSegment(
        Func<CancellationToken, IVantrelWrapper?, Task> generator, string name, QueueSegmentInfo segmentInfo, IVantrelWrapper? extras)
        : base(segmentInfo)
    {
        (this.generator, SegmentName, this.extras) = (generator, name, extras);
        isFinished = new() { DebugObject = this };
    }

    public override string SegmentName { get; }
    public override IPromise SegmentFinished => isFinished;

    /// <summary>Stopping the segment cancels the task's token.</summary>
    public static DeferredQueueSegment FromTask(
        Func<CancellationToken, IVantrelWrapper?, Task> generator, string name, QueueSegmentInfo segmentInfo, IVantrelWrapper? extras) =>
        new(generator, name, segmentInfo, extras);

    /// <summary>The segment can't be stopped. It finishes when the promise is resolved or rejected.</summary>
    public static DeferredQueueSegment FromPromise(
        Func<IVantrelWrapper?, IPromise> createPromise, string name, QueueSegmentInfo segmentInfo, IVantrelWrapper? extras) =>
        new((_, payload) => createPromise(payload).ToAwaitableTask(), name, segmentInfo, extras);

    /// <summary>Stopping this segment does not stop the one that <paramref name="createSegment"/> returns.</summary>
    public static DeferredQueueSegment FromQueueSegment(
        Func<IVantrelWrapper?, IQueueSegment> createSegment, string name, QueueSegmentInfo segmentInfo, IVantrelWrapper? extras) =>
        FromPromise(payload =>
        {
            var segment = createSegment(payload);
            segment.StartSegment();
            return segment.SegmentFinished;
        }, name, segmentInfo, extras);

    public override async void StartSegment()
    {
        int startNumber = ++startCount;
        cancellationSource = new();
        try
        {
            await generator(cancellationSource.Token, extras);
        }
        catch (OperationCanceledException) { }
        catch (Exception error)
        {
            // The exception is only logged, because a queue would wait forever if the segment didn't finish.
            Log.Current.Exception(error, this);
        }
        // If the segment has been stopped and started again meanwhile, it must wait for its new task.
        if (startNumber == startCount && isFinished.IsPending()) _ = isFinished.Resolve();
    }

    public override void StopSegment()
    {
        if (cancellationSource == null) return;
        var stoppedSource = cancellationSource;
        cancellationSource = null;
        stoppedSource.Cancel();
        stoppedSource.Dispose();
    }
}
