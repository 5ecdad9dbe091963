using Kestra.Vantrel.AnalyticsService;
using Vell.Game.Profile;

namespace Vell.Game.Analytics;

/// <summary>Says what analytics hear of one type of custom items; null is nothing.</summary>
public interface ICustomItemTransactionalAnalyticsReporter
{
    IAnalyticsEvent? CreateEventForCreatedItem(ProfileResponseItemCreateCustomItem item, ITransactionalAnalyticsEventCreator creator);
    IAnalyticsEvent? CreateEventForUpdatedItem(ProfileResponseItemUpdateCustomItem item, ITransactionalAnalyticsEventCreator creator);
    IAnalyticsEvent? CreateEventForRemovedItem(ProfileResponseItemRemoveCustomItem item, ITransactionalAnalyticsEventCreator creator);
}
