namespace Kestra.Vantrel.AnalyticsService;

/// <summary>Sends completed events. Events that are passed together are also delivered together.</summary>
public interface IAnalyticsEventReporter
{
    void ReportEvent(IAnalyticsEvent evt);
    void ReportEventGroup(IEnumerable<IAnalyticsEvent> events);
    void ReportEventHierarchy(IAnalyticsEvent parentEvent, IEnumerable<IAnalyticsEvent> childEvents);
}
