using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Profile;

/// <summary>What came or went of one currency, and how much there is of it now.</summary>
public abstract class ProfileResponseItemCurrency(Inventory inventory)
    : ProfileItemCurrency, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public int TotalAmount { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer dcItem)
    {
        if (!TryParseFromDataContainer(dcItem) || !dcItem.TryGetIntValue("totalAmount", out int total)) return false;
        TotalAmount = total;
        return true;
    }

    public void ApplyLocalChanges() => inventory.SetCurrency(CurrencyType, TotalAmount);

    public abstract IAnalyticsEvent GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator);

    protected IAnalyticsEvent CreateEvent(
        ITransactionalAnalyticsEventCreator creator, EconItemType standard, EconItemType premium, EconItemType other)
    {
        var created = creator.CreateAnalyticsEventContainer(CurrencyType switch
        {
            CurrencyType.BasicCurrency => standard,
            CurrencyType.PremiumCurrency => premium,
            _ => other,
        });
        created.SetParam(EconParams.Currency.Type, CurrencyType.ToString());
        created.SetParam(EconParams.Currency.Amount, Math.Abs(DeltaAmount));
        return created;
    }
}
