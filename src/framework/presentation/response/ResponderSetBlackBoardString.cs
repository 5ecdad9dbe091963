using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Stores a text on the blackboard.</summary>
public class ResponderSetBlackBoardString : Component, IQueueSegmentCreator
{
    internal static readonly QueueSegmentInfo Info = new(Interruptable: true, CheckPoint: false, Disposable: true, Priority: 0);

    [VantrelInject] readonly BlackBoard blackBoard = null!;

    [Authored] public string BlackBoardID = "";
    [Authored] public string BlackBoardString = "";

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        new CreateBlackboardVariableSegment(blackBoard, BlackBoardID, () => BlackBoardString, Info);
}
