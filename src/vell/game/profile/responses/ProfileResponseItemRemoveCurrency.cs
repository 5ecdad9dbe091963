/*
 * Reports a currency change as spent; the base class receives one event type each for standard,
 * premium and other currencies.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemRemoveCurrency(Inventory inventory) : ProfileResponseItemCurrency(inventory)
{
    public override IAnalyticsEvent GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) => CreateEvent(
        creator, EconItemType.SpentCurrencyStandard, EconItemType.SpentCurrencyPremium, EconItemType.SpentCurrencyOther);
}
