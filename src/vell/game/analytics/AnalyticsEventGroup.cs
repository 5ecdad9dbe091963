using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;

namespace Vell.Game.Analytics;

/// <summary>Events that are sent in one request.</summary>
public sealed class AnalyticsEventGroup
{
    /// <summary>Only exceeded by events that were reported together.</summary>
    public const int PreferredMaxEvents = 10;

    readonly List<IMutableDataContainer> _dataContainers = [];

    public List<IMutableDataContainer> DataContainerList => _dataContainers;
    public int Count => _dataContainers.Count;
    public int SpaceLeft => Math.Max(0, PreferredMaxEvents - Count);

    public void Add(IAnalyticsEvent analyticsEvent) => _dataContainers.Add(analyticsEvent.InternalContainer);
}
