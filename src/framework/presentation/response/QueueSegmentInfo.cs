namespace Vell.Framework.Presentation;

/// <summary>The settings of a segment that are explained in <see cref="IQueueSegment"/>.</summary>
public readonly record struct QueueSegmentInfo(bool Interruptable, bool CheckPoint, bool Disposable, int Priority)
{
    public static QueueSegmentInfo Default => default;
}
