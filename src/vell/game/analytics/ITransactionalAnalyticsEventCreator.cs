using Kestra.Vantrel.AnalyticsService;

namespace Vell.Game.Analytics;

/// <summary>Creates events about the single changes in a profile modification. They are reported together later.</summary>
public interface ITransactionalAnalyticsEventCreator
{
    IAnalyticsEvent CreateAnalyticsEventContainer(EconItemType itemType);
}
