using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Contributes any number of segments as one, side by side or one after the other.</summary>
public abstract class ResponderSpawnMultipleSequencesBase : VantrelInitializableBehaviour, IQueueSegmentCreator
{
    [Authored] protected bool runConcurrently;

    public virtual IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        DeferredQueueSegment.FromQueueSegment(GenerateLogic, "ResponderSpawnSequenceBase", QueueSegmentInfo.Default, extras);

    /// <summary>Called when the work is to begin; entries may be null.</summary>
    /// <param name="queueSegmentExtras">What queues see of the segments together; a single one keeps its own.</param>
    protected abstract IEnumerable<IQueueSegment?> GenerateQueueSegments(out IVantrelWrapper? queueSegmentExtras, IVantrelWrapper? extras);

    IQueueSegment GenerateLogic(IVantrelWrapper? extras)
    {
        var segments = GenerateQueueSegments(out var queueSegmentExtras, extras).OfType<IQueueSegment>().ToList();
        if (segments.Count == 0) return new EmptySegment(QueueSegmentInfo.Default);
        if (segments.Count == 1) return segments[0];
        if (runConcurrently) return new ConcurrentQueueSegments(segments, QueueSegmentInfo.Default) { Extras = queueSegmentExtras };

        var queue = new QueueSystem(autoPlay: false);
        foreach (var segment in segments) queue.AddQueueSegment(segment, false);
        return new QueueSystemSegment(queue, $"queue system {Name}", 0, null) { Extras = queueSegmentExtras };
    }
}
