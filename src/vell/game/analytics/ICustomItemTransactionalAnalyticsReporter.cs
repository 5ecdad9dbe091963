using Kestra.Vantrel.AnalyticsService;
using Vell.Game.Profile;

namespace Vell.Game.Analytics;

/// <summary>Creates the events about one type of custom items. The methods return null if the change isn't reported.</summary>
public interface ICustomItemTransactionalAnalyticsReporter
{
    IAnalyticsEvent? CreateEventForCreatedItem(ProfileResponseItemCreateCustomItem item, ITransactionalAnalyticsEventCreator creator);
    IAnalyticsEvent? CreateEventForUpdatedItem(ProfileResponseItemUpdateCustomItem item, ITransactionalAnalyticsEventCreator creator);
    IAnalyticsEvent? CreateEventForRemovedItem(ProfileResponseItemRemoveCustomItem item, ITransactionalAnalyticsEventCreator creator);
}
