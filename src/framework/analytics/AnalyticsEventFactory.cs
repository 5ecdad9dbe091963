namespace Kestra.Vantrel.AnalyticsService;

/// <summary>Creates events in the context that it was installed with. Takes the event's name, and whether to include the parameters of the contexts.</summary>
public sealed class AnalyticsEventFactory : Factory<string, bool, IAnalyticsEvent>;

/// <summary>Creates the events for <see cref="AnalyticsEventFactory"/>, which other classes inject.</summary>
public sealed class CustomAnalyticsEventFactory(IAnalyticsEventContext currentContext, IAnalyticsEventReporter reporter) : IFactory<string, bool, IAnalyticsEvent>
{
    public IAnalyticsEvent Create(string eventId, bool includeParentContextParameters) =>
        new AnalyticsEvent(eventId, reporter, currentContext, includeParentContextParameters);
}
