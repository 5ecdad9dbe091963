/*
 * Reports received currency to analytics. The base class parses the item and sets the new total;
 * this class only chooses the event types for a gain.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemAddCurrency(Inventory inventory) : ProfileResponseItemCurrency(inventory)
{
    public override IAnalyticsEvent GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) => CreateEvent(
        creator, EconItemType.ReceivedCurrencyStandard, EconItemType.ReceivedCurrencyPremium, EconItemType.ReceivedCurrencyOther);
}
