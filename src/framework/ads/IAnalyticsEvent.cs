namespace Kestra.Vantrel.AnalyticsService;

/// <summary>Something that happened, with all that is to be told about it.</summary>
public interface IAnalyticsEvent : IAnalyticsParameterContainer
{
    string EventName { get; }
}
