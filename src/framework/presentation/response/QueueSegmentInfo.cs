namespace Vell.Framework.Presentation;

/// <summary>How a queue treats a segment; see <see cref="IQueueSegment"/>.</summary>
public readonly record struct QueueSegmentInfo(bool Interruptable, bool CheckPoint, bool Disposable, int Priority)
{
    public static QueueSegmentInfo Default => default;
}
