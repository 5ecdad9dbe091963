using Kestra.Vantrel.AnalyticsService;

namespace Vell.Game.Analytics;

/// <summary>Makes the events that tell the single changes of one profile modification; they are reported together later.</summary>
public interface ITransactionalAnalyticsEventCreator
{
    IAnalyticsEvent CreateAnalyticsEventContainer(EconItemType itemType);
}
