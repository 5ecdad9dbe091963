using Kestra.Vantrel.AnalyticsService;

namespace Vell.Game.Analytics;

/// <summary>Adds the common parameters to events, and passes them on to be sent to the server. Exceptions are only logged and never reach the caller.</summary>
public sealed class VellAnalyticsReporter(CustomAnalyticsReporter customReporter, CustomAnalyticsDecorator customDecorator) : IAnalyticsEventReporter
{
    public void ReportEvent(IAnalyticsEvent analyticsEvent) => ReportEventGroup([analyticsEvent]);

    public void ReportEventGroup(IEnumerable<IAnalyticsEvent> events)
    {
        try
        {
            IAnalyticsEvent[] group = [.. events];
            foreach (var analyticsEvent in group) customDecorator.DecorateEvent(analyticsEvent);
            customReporter.ReportEventGroup(group);
        }
        catch (Exception exception)
        {
            Snitch.LogException(exception);
        }
    }

    public void ReportEventHierarchy(IAnalyticsEvent parentEvent, IEnumerable<IAnalyticsEvent> childEvents) =>
        ReportEventGroup(childEvents.Prepend(parentEvent));
}
