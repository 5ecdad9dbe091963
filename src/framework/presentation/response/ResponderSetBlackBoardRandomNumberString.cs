using System.Globalization;

namespace Vell.Framework.Presentation;

/// <summary>Stores a random number as text on the blackboard. The maximum is exclusive.</summary>
public class ResponderSetBlackBoardRandomNumberString : Component, IQueueSegmentCreator
{
    [Inject] readonly BlackBoard blackBoard = null!;

    [Authored] public string BlackBoardID = "";
    [Authored] public int minInt;
    [Authored] public int maxInt;

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        new CreateBlackboardVariableSegment(blackBoard, BlackBoardID, DrawNumber, ResponderSetBlackBoardString.BlackBoardSegmentInfo);

    string DrawNumber() => World.Random.Range(minInt, maxInt).ToString(CultureInfo.InvariantCulture);
}
