namespace Vell.Framework.Presentation;

/// <summary>Reacts immediately when the dispatcher on the same object dispatches.</summary>
public interface IActionResponder
{
    /// <summary>Reacts to what a dispatcher has reported. The method dispatches nothing itself.</summary>
    /// <param name="extras">The payload of the action. Null for none.</param>
    void DispatchEvent(IVantrelWrapper? extras);
}

/// <summary>Creates a segment that takes time. The components below it on the same object usually wait for its end.</summary>
public interface IQueueSegmentCreator
{
    /// <summary>Returns a new segment that hasn't been started.</summary>
    IQueueSegment RequestQueueSegment(IVantrelWrapper? extras);
}

/// <summary>Decides whether the components below it on the same object are run.</summary>
public interface IActionResponseFilter
{
    Task<bool> CheckPassesFilter(CancellationToken cancellation, IVantrelWrapper? extras);
}
