/*
 * Holds an event's name, its own parameters and its innermost context, and passes itself to the
 * reporter when reported. If asked, the constructor copies the contexts' parameters once, so later
 * changes to a context don't reach the event.
 */
using Vell.Framework.Data;

namespace Kestra.Vantrel.AnalyticsService;

public sealed class AnalyticsEvent : AnalyticsParameterContainer, IAnalyticsEvent
{
    readonly IAnalyticsEventReporter reporter;

    /// <param name="includeParentContextParameters">Whether to copy the contexts' current parameters. Inner contexts override outer ones.</param>
    public AnalyticsEvent(string eventId, IAnalyticsEventReporter reporter, IAnalyticsEventContext? currentContext, bool includeParentContextParameters)
    {
        this.reporter = reporter;
        EventName = eventId;
        ParentContext = currentContext;
        if (!includeParentContextParameters) return;
        // Reading each context lets its handlers refresh values first; SetParam calls after
        // construction then replace copied values.
        foreach (var context in this.ConstructOrderedListOfParentContexts()) SetParameters(context);
    }

    public string EventName { get; }
    public IAnalyticsEventContext? ParentContext { get; }
    public override IDataContainer ParameterDataContainer => paramContainer;
    public IMutableDataContainer InternalContainer => paramContainer;

    public void Report() => reporter.ReportEvent(this);

    public void Report(IEnumerable<IAnalyticsEvent> childEvents) => reporter.ReportEventHierarchy(this, childEvents);
}
