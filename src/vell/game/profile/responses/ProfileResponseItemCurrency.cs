/*
 * Shared base for items that change a currency. The server's total goes into the inventory and the
 * delta into analytics. Subclasses pass three event types to CreateEvent, and the currency decides
 * which one is used.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Profile;

/// <summary>A change in the amount of one currency, with the new total.</summary>
public abstract class ProfileResponseItemCurrency(Inventory inventory)
    : ProfileItemCurrency, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public int TotalAmount { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        if (!TryParseFromDataContainer(container) || !container.TryGetIntValue("totalAmount", out int total)) return false;
        TotalAmount = total;
        return true;
    }

    /// <summary>
    /// Sets the total instead of adding the delta, so a local amount that was off is corrected:
    /// with 90 here, a delta of 20 and a total of 120, the result is 120.
    /// </summary>
    public void ApplyLocalChanges() => inventory.SetCurrency(CurrencyType, TotalAmount);

    public abstract IAnalyticsEvent GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator);

    protected IAnalyticsEvent CreateEvent(
        ITransactionalAnalyticsEventCreator creator, EconItemType standard, EconItemType premium, EconItemType other)
    {
        var analyticsEvent = creator.CreateAnalyticsEventContainer(CurrencyType switch
        {
            CurrencyType.BasicCurrency => standard,
            CurrencyType.PremiumCurrency => premium,
            _ => other,
        });
        analyticsEvent.SetParam(EconParams.Currency.Type, CurrencyType.ToString());
        // Reported without its sign, so a delta of -50 gives 50; the event type has to tell a loss
        // from a gain.
        analyticsEvent.SetParam(EconParams.Currency.Amount, Math.Abs(DeltaAmount));
        return analyticsEvent;
    }
}
