namespace Vell.Arena;

/// <summary>The appearance of a queue entry.</summary>
public sealed class QueueSegmentVisual
{
    [Authored] public Sprite? Sprite { get; set; }
    [Authored] public TorkSequenceType SequenceType { get; set; }
}

/// <summary>An icon of a queue. It keeps its identifier, however often the queue changes.</summary>
public sealed class QueueSegmentVisualInstance(QueueSegmentVisual queueSegmentVisual, Guid guid, decimal fillPercent)
{
    public QueueSegmentVisualInstance(QueueSegmentVisual queueSegmentVisual, decimal fillPercent)
        : this(queueSegmentVisual, Guid.NewGuid(), fillPercent) { }

    public QueueSegmentVisual QueueSegmentVisual { get; set; } = queueSegmentVisual;
    public Guid Guid { get; set; } = guid;

    /// <summary>Between 0 and 1.</summary>
    public decimal FillPercent { get; set; } = fillPercent;
}
