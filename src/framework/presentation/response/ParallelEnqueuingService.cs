namespace Vell.Framework.Presentation;

/// <summary>Plays each segment in parallel with those that are already playing.</summary>
public interface IParallelEnqueuingService
{
    bool CanEnqueue { get; }
    void RunInParallel(IQueueSegment segment);
}

/// <summary>Adds each segment to an idle queue, and creates a new queue if all are busy.</summary>
public class ParallelEnqueuingService : IParallelEnqueuingService
{
    readonly List<QueueSystem> queuePool = new(capacity: 5);

    public bool CanEnqueue => true;

    public void RunInParallel(IQueueSegment segment)
    {
        var idleQueue = queuePool.Find(static queue => queue.RemainingSegmentsCount == 0);
        if (idleQueue == null) queuePool.Add(idleQueue = new(autoPlay: false));
        idleQueue.AddQueueSegment(segment, insertFront: false);
        idleQueue.Run();
    }

    public void ClearAll()
    {
        foreach (var queue in queuePool) queue.Clear();
    }
}
