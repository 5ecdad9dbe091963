namespace Kestra.Vantrel.AnalyticsService;

/// <summary>A context in which events happen. Its parameters, and those of the contexts around it, can be reported with each event.</summary>
public interface IAnalyticsEventContext : IAnalyticsParameterContainer
{
    string ContextName { get; }
    IAnalyticsEventContext? ParentContext { get; }

    /// <summary>Raised before the parameters are read, so that handlers can update those that change over time.</summary>
    event Action? OnWillReadParameters;
}
