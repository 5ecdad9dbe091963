namespace Vell.Framework.Presentation;

/// <summary>The settings of a segment in a queue.</summary>
/// <param name="Interruptable">Whether a waiting segment with a higher priority may interrupt this one.</param>
/// <param name="CheckPoint">Whether the queue forgets all segments that it has played so far when this one ends, so that they can't be repeated.</param>
/// <param name="Disposable">Whether the segment is dropped if it is interrupted. Otherwise, it is played again.</param>
/// <param name="Priority">Segments with a higher priority are played first.</param>
public readonly record struct QueueSegmentInfo(bool Interruptable, bool CheckPoint, bool Disposable, int Priority)
{
    public static QueueSegmentInfo Default => default;
}
