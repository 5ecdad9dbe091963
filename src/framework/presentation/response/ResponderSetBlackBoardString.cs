namespace Vell.Framework.Presentation;

/// <summary>Stores a text on the blackboard.</summary>
public class ResponderSetBlackBoardString : Component, IQueueSegmentCreator
{
    /// <summary>The settings of all segments that store a value on the blackboard.</summary>
    internal static readonly QueueSegmentInfo BlackBoardSegmentInfo = new(Interruptable: true, CheckPoint: false, Disposable: true, Priority: 0);

    [Inject] readonly BlackBoard blackBoard = null!;

    [Authored] public string BlackBoardID = "";
    [Authored] public string BlackBoardString = "";

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        new CreateBlackboardVariableSegment(blackBoard, BlackBoardID, () => BlackBoardString, BlackBoardSegmentInfo);
}
