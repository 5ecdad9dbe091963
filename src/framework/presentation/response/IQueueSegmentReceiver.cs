namespace Vell.Framework.Presentation;

// Not used by the game: all types in this file.

public interface IQueueSegmentReceiver
{
    void AddSegment(IQueueSegment segment);
}

/// <summary>Adds segments to a queue.</summary>
public class QueueSystemSegmentReceiver(QueueSystem queue) : IQueueSegmentReceiver
{
    public void AddSegment(IQueueSegment segment) => queue.AddQueueSegment(segment, insertFront: false);
}
