namespace Kestra.Vantrel.AnalyticsService;

/// <summary>Makes events in the context that it was installed with: by their name, and whether they also tell what the contexts know.</summary>
public sealed class AnalyticsEventFactory : Factory<string, bool, IAnalyticsEvent>;

public sealed class CustomAnalyticsEventFactory(IAnalyticsEventContext currentContext, IAnalyticsEventReporter reporter) : IFactory<string, bool, IAnalyticsEvent>
{
    public IAnalyticsEvent Create(string eventId, bool includeParentContextParameters) =>
        new AnalyticsEvent(eventId, reporter, currentContext, includeParentContextParameters);
}
