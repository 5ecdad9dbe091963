using Vell.Framework.Data;

namespace Kestra.Vantrel.AnalyticsService;

/// <summary>Something that happened, with all that is to be told about it. It is made, filled and reported once, and not changed afterwards.</summary>
public interface IAnalyticsEvent : IAnalyticsParameterContainer
{
    string EventName { get; }
    IAnalyticsEventContext? ParentContext { get; }

    void Report();

    /// <summary>Reports it with others that tell its parts.</summary>
    void Report(IEnumerable<IAnalyticsEvent> childEvents);

    /// <summary>The parameters themselves, which are sent as they are.</summary>
    IMutableDataContainer InternalContainer { get; }
}
