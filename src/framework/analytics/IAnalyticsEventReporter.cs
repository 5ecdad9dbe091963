namespace Kestra.Vantrel.AnalyticsService;

/// <summary>Takes events that are complete. What is given together is also delivered together.</summary>
public interface IAnalyticsEventReporter
{
    void ReportEvent(IAnalyticsEvent evt);
    void ReportEventGroup(IEnumerable<IAnalyticsEvent> events);
    void ReportEventHierarchy(IAnalyticsEvent parentEvent, IEnumerable<IAnalyticsEvent> childEvents);
}
