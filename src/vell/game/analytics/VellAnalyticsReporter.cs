using Kestra.Vantrel.AnalyticsService;

namespace Vell.Game.Analytics;

/// <summary>Completes the game's events and keeps them for the server. What goes wrong here never reaches whoever reports.</summary>
public sealed class VellAnalyticsReporter(CustomAnalyticsReporter customReporter, CustomAnalyticsDecorator customDecorator) : IAnalyticsEventReporter
{
    public void ReportEvent(IAnalyticsEvent evt) => ReportEventGroup([evt]);

    public void ReportEventGroup(IEnumerable<IAnalyticsEvent> events)
    {
        try
        {
            IAnalyticsEvent[] group = [.. events];
            foreach (var each in group) customDecorator.DecorateEvent(each);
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
