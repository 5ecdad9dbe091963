/*
 * Joins the promises of its segments into one, and forwards start, stop and regenerate calls to
 * them in list order.
 */
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>Plays several segments at the same time, and finishes with the last one. After an interruption, only the unfinished ones continue.</summary>
public class ConcurrentQueueSegments : BaseSegment
{
    readonly List<IQueueSegment> queueSegments;
    readonly IPromise segmentFinished;

    public ConcurrentQueueSegments(IEnumerable<IQueueSegment> segments, QueueSegmentInfo info) : base(info)
    {
        // Copied once, so that the promise and all later calls cover the same segment objects,
        // even if the sequence is lazy.
        queueSegments = [.. segments];
        segmentFinished = Deferred.When(queueSegments.Select(segment => segment.SegmentFinished));
        segmentFinished.DebugObject = this;
    }

    public override string SegmentName => "ConcurrentQueueSegment";
    public override IPromise SegmentFinished => segmentFinished;

    public override void StartSegment()
    {
        // Checked just before each start, so that segments that finished before an interruption
        // aren't played again.
        foreach (var segment in queueSegments)
            if (segment.SegmentFinished.IsPending()) segment.StartSegment();
    }

    public override void StopSegment()
    {
        foreach (var segment in queueSegments)
            if (segment.SegmentFinished.IsPending()) segment.StopSegment();
    }

    public override void RegenerateSegment()
    {
        // Unlike starting and stopping, this also reaches segments that have already finished.
        foreach (var segment in queueSegments) segment.RegenerateSegment();
    }
}
