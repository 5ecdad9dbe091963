namespace Vell.Framework.Presentation;

/// <summary>Makes the queue that plays this object's responses forget the previous segments, so that they can't be repeated.</summary>
public class ResponderCheckPoint : Component, IQueueSegmentCreator
{
    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => new CheckPointSegment(priority: 0);
}
