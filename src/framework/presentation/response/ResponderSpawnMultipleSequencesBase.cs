using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Combines any number of segments into one, which plays them at the same time or one after the other.</summary>
public abstract class ResponderSpawnMultipleSequencesBase : VantrelInitializableBehaviour, IQueueSegmentCreator
{
    [Authored] protected bool runConcurrently;

    public virtual IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        DeferredQueueSegment.FromQueueSegment(GenerateLogic, "ResponderSpawnSequenceBase", QueueSegmentInfo.Default, extras);

    /// <summary>Called when the combined segment is started. Entries may be null.</summary>
    /// <param name="queueSegmentExtras">The payload of the combined segment. If there is only one segment, it keeps its own payload.</param>
    protected abstract IEnumerable<IQueueSegment?> GenerateQueueSegments(out IVantrelWrapper? queueSegmentExtras, IVantrelWrapper? extras);

    IQueueSegment GenerateLogic(IVantrelWrapper? extras)
    {
        var segments = GenerateQueueSegments(out var queueSegmentExtras, extras).OfType<IQueueSegment>().ToList();
        if (segments.Count == 0) return new EmptySegment(QueueSegmentInfo.Default);
        if (segments.Count == 1) return segments[0];
        if (runConcurrently) return new ConcurrentQueueSegments(segments, QueueSegmentInfo.Default) { Extras = queueSegmentExtras };

        var queue = new QueueSystem(autoPlay: false);
        foreach (var segment in segments) queue.AddQueueSegment(segment, insertFront: false);
        return new QueueSystemSegment(queue, $"queue system {Name}", priority: 0, onWillExecute: null) { Extras = queueSegmentExtras };
    }
}
