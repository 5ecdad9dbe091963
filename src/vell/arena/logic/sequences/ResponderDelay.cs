/*
 * Holds up its queue for a fixed time, half a second unless authored otherwise.
 */
namespace Vell.Arena;

public sealed class ResponderDelay : Component, IQueueSegmentCreator
{
    [Authored] public float DurationSeconds = .5f;

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => new DelaySegment(this, DurationSeconds, QueueSegmentInfo.Default);
}
