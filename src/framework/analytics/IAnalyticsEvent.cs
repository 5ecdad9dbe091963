using Vell.Framework.Data;

namespace Kestra.Vantrel.AnalyticsService;

/// <summary>An analytics event with its parameters. It is created, filled and reported once, and not changed afterwards.</summary>
public interface IAnalyticsEvent : IAnalyticsParameterContainer
{
    string EventName { get; }
    IAnalyticsEventContext? ParentContext { get; }

    void Report();

    /// <summary>Reports the event together with child events that describe its parts.</summary>
    void Report(IEnumerable<IAnalyticsEvent> childEvents);

    /// <summary>The event's own parameters, not a copy. They are sent as they are.</summary>
    IMutableDataContainer InternalContainer { get; }
}
