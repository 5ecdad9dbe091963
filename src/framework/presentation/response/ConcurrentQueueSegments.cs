using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>Several segments side by side; done when all of them are. After an interruption only those go on that were not done.</summary>
public class ConcurrentQueueSegments : BaseSegment
{
    readonly List<IQueueSegment> queueSegments;
    readonly IPromise segmentFinished;

    public ConcurrentQueueSegments(IEnumerable<IQueueSegment> segments, QueueSegmentInfo info) : base(info)
    {
        queueSegments = [.. segments];
        segmentFinished = Deferred.When(queueSegments.Select(segment => segment.SegmentFinished));
        segmentFinished.DebugObject = this;
    }

    public override string SegmentName => "ConcurrentQueueSegment";
    public override IPromise SegmentFinished => segmentFinished;

    public override void StartSegment()
    {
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
        foreach (var segment in queueSegments) segment.RegenerateSegment();
    }
}
