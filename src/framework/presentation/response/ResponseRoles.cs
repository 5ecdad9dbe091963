namespace Vell.Framework.Presentation;

/// <summary>Reacts at once when its object's dispatcher dispatches.</summary>
public interface IActionResponder
{
    void DispatchEvent(IVantrelWrapper? provider);
}

/// <summary>Contributes work that takes time; what sits below it on the object usually waits for it.</summary>
public interface IQueueSegmentCreator
{
    /// <summary>A fresh segment, not started yet.</summary>
    IQueueSegment RequestQueueSegment(IVantrelWrapper? extras);
}

/// <summary>Decides whether what sits below it on the object runs.</summary>
public interface IActionResponseFilter
{
    Task<bool> CheckPassesFilter(CancellationToken token, IVantrelWrapper? extras);
}
