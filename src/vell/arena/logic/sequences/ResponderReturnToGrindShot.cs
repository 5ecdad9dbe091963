namespace Vell.Arena;

/// <summary>Marks where a sequence goes back to the shot of the attack. That comes by itself with the next blow, so nothing waits here.</summary>
public sealed class ResponderReturnToGrindShot : Component, IQueueSegmentCreator
{
    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => new EmptySegment(QueueSegmentInfo.Default);
}
