using Kestra.Vantrel.AnalyticsService;

namespace Vell.Game.Analytics;

/// <summary>Completes the game's events and passes them on to be sent to the server. Exceptions are only logged and never reach the caller.</summary>
public sealed class VellAnalyticsReporter(CustomAnalyticsReporter customReporter, CustomAnalyticsDecorator customDecorator) : IAnalyticsEventReporter
{
    public void ReportEvent(IAnalyticsEvent evt) => ReportEventGroup([evt]);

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
