using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>A segment whose work is made when it starts and which is done when that work ends, however it ends.</summary>
public class DeferredQueueSegment : BaseSegment
{
    readonly Func<CancellationToken, IVantrelWrapper?, Task> generator;
    readonly IVantrelWrapper? extras;
    readonly Deferred isFinished;
    CancellationTokenSource? src;
    int starts;

    /// <param name="extras">For the generator; what queues see is <see cref="BaseSegment.Extras"/>.</param>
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

    /// <summary>Can't be stopped: the segment is done when the promise settles either way.</summary>
    public static DeferredQueueSegment FromPromise(
        Func<IVantrelWrapper?, IPromise> p, string name, QueueSegmentInfo segmentInfo, IVantrelWrapper? extras) =>
        new((_, given) => p(given).ToAwaitableTask(), name, segmentInfo, extras);

    /// <summary>Stopping this segment does not stop the one that <paramref name="p"/> makes.</summary>
    public static DeferredQueueSegment FromQueueSegment(
        Func<IVantrelWrapper?, IQueueSegment> p, string name, QueueSegmentInfo segmentInfo, IVantrelWrapper? extras) =>
        FromPromise(given =>
        {
            var segment = p(given);
            segment.StartSegment();
            return segment.SegmentFinished;
        }, name, segmentInfo, extras);

    public override async void StartSegment()
    {
        int start = ++starts;
        src = new();
        try
        {
            await generator(src.Token, extras);
        }
        catch (OperationCanceledException) { }
        catch (Exception error)
        {
            // A queue would wait for ever if work that fails left the segment unfinished.
            Log.Current.Exception(error, this);
        }
        // A segment that was put back and started again has to wait for its new work.
        if (start == starts && isFinished.IsPending()) _ = isFinished.Resolve();
    }

    public override void StopSegment()
    {
        if (src == null) return;
        var stopped = src;
        src = null;
        stopped.Cancel();
        stopped.Dispose();
    }
}
