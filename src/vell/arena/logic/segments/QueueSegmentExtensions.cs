namespace Vell.Arena;

public static class QueueSegmentExtensions
{
    /// <summary>Has queues show the segment with a full icon of its own.</summary>
    public static void SetVisual(this BaseSegment segment, QueueSegmentVisual visual) => segment.Extras = visual.ToPayload();

    /// <summary>What queues read such an icon from.</summary>
    public static IVantrelWrapper? ToPayload(this QueueSegmentVisual? visual) =>
        visual == null ? null : new BasicActionResponse<QueueSegmentVisualInstance>(new(visual, fillPercent: 1));
}
