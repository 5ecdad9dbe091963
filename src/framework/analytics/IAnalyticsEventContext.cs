namespace Kestra.Vantrel.AnalyticsService;

/// <summary>Where events happen: what is true there is told with each of them, together with what is true of the contexts around it.</summary>
public interface IAnalyticsEventContext : IAnalyticsParameterContainer
{
    string ContextName { get; }
    IAnalyticsEventContext? ParentContext { get; }

    /// <summary>The moment to bring parameters up to date that change with time.</summary>
    event Action? OnWillReadParameters;
}
