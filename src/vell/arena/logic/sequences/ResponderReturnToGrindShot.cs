namespace Vell.Arena;

/// <summary>Marks where a sequence returns to the shot of the attack. This does nothing, as the next blow shows that shot by itself.</summary>
public sealed class ResponderReturnToGrindShot : Component, IQueueSegmentCreator
{
    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => new EmptySegment(QueueSegmentInfo.Default);
}
