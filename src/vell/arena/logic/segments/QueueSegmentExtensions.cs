namespace Vell.Arena;

public static class QueueSegmentExtensions
{
    /// <summary>Makes queues show the segment with this icon, completely filled.</summary>
    public static void SetVisual(this BaseSegment segment, QueueSegmentVisual visual) => segment.Extras = visual.ToPayload();

    /// <summary>Wraps an icon in the form that queues read.</summary>
    public static IVantrelWrapper? ToPayload(this QueueSegmentVisual? visual) =>
        visual == null ? null : new BasicActionResponse<QueueSegmentVisualInstance>(new(visual, fillPercent: 1));
}
