namespace Vell.Arena;

/// <summary>How work that waits in a queue is shown.</summary>
public sealed class QueueSegmentVisual
{
    [Authored] public Sprite? Sprite { get; set; }
    [Authored] public TorkSequenceType SequenceType { get; set; }
}

/// <summary>One icon of a queue; the same identifier is the same icon, however often the queue changes.</summary>
public sealed class QueueSegmentVisualInstance(QueueSegmentVisual queueSegmentVisual, Guid guid, decimal fillPercent)
{
    public QueueSegmentVisualInstance(QueueSegmentVisual queueSegmentVisual, decimal fillPercent)
        : this(queueSegmentVisual, Guid.NewGuid(), fillPercent) { }

    public QueueSegmentVisual QueueSegmentVisual { get; set; } = queueSegmentVisual;
    public Guid Guid { get; set; } = guid;

    /// <summary>From 0 to 1.</summary>
    public decimal FillPercent { get; set; } = fillPercent;
}
