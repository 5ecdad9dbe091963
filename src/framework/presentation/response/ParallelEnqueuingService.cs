namespace Vell.Framework.Presentation;

/// <summary>Plays each segment beside those that are under way.</summary>
public interface IParallelEnqueuingService
{
    bool CanEnqueue { get; }
    void RunInParallel(IQueueSegment s);
}

/// <summary>Gives every segment a queue that has nothing to do, and makes one when all are busy.</summary>
public class ParallelEnqueuingService : IParallelEnqueuingService
{
    readonly List<QueueSystem> queuePool = new(5);

    public bool CanEnqueue => true;

    public void RunInParallel(IQueueSegment s)
    {
        var idle = queuePool.Find(static queue => queue.RemainingSegmentsCount == 0);
        if (idle == null) queuePool.Add(idle = new(autoPlay: false));
        idle.AddQueueSegment(s, false);
        idle.Run();
    }

    public void ClearAll()
    {
        foreach (var queue in queuePool) queue.Clear();
    }
}
