using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;

namespace Vell.Game.Analytics;

/// <summary>Events that travel in one request.</summary>
public sealed class AnalyticsEventGroup
{
    /// <summary>Only events that were reported together make a group larger.</summary>
    public const int PreferredMaxEvents = 10;

    readonly List<IMutableDataContainer> _dataContainers = [];

    public List<IMutableDataContainer> DataContainerList => _dataContainers;
    public int Count => _dataContainers.Count;
    public int SpaceLeft => Math.Max(0, PreferredMaxEvents - Count);

    public void Add(IAnalyticsEvent evt) => _dataContainers.Add(evt.InternalContainer);
}
