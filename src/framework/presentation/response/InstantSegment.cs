using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>A segment that finishes as soon as it is started.</summary>
public abstract class InstantSegment(QueueSegmentInfo info) : BaseSegment(info)
{
    readonly Deferred segmentFinished = new();

    public override IPromise SegmentFinished => segmentFinished;

    public override void StartSegment()
    {
        Run();
        if (segmentFinished.IsPending()) segmentFinished.Resolve();
    }

    public override void StopSegment() { }

    protected abstract void Run();
}

public class EmptySegment(QueueSegmentInfo info) : InstantSegment(info)
{
    public override string SegmentName => "Empty Segment";
    protected override void Run() { }
}

/// <summary>Not used by the game.</summary>
public class ActionSegment(Action? action, QueueSegmentInfo info) : InstantSegment(info)
{
    Action? action = action;

    public override string SegmentName => "Action Segment";

    /// <summary>Removes the action, so that the segment does nothing when it is played.</summary>
    public void Cancel() => action = null;

    protected override void Run() => action?.Invoke();
}

/// <summary>Not used by the game.</summary>
public class ActionResponderSegment(IActionResponder responder, IVantrelWrapper? payload, QueueSegmentInfo info) : InstantSegment(info)
{
    public override string SegmentName => $"Firing IActionResponder of type {responder.GetType().Name}";
    protected override void Run() => responder.DispatchEvent(payload);
}

/// <summary>Not used by the game.</summary>
public class BaseDispatcherSegment(BaseDispatcher dispatcher, QueueSegmentInfo info) : InstantSegment(info)
{
    public override string SegmentName => $"Dispatch to: {dispatcher.Name}";
    protected override void Run() => dispatcher.Dispatch();
}

/// <summary>Creates a value when the segment is played, and stores it on the blackboard.</summary>
public class CreateBlackboardVariableSegment(BlackBoard blackBoard, string id, Func<object?> objectCreationMethod, QueueSegmentInfo info)
    : InstantSegment(info)
{
    public override string SegmentName => "BlackBoard";
    protected override void Run() => blackBoard.Store(id, objectCreationMethod());
}
