using Kestra.Vantrel.IAP;
using Vell.Framework.Localization;
using Vell.Framework.Online;

namespace Vell.Game.Shop;

/// <summary>Everything that the shop sells, collected once from the game and from live content. Expired offers stay until the next start.</summary>
public sealed partial class VellPurchaseDatabase : ILocalPurchaseInfoMap
{
    readonly RewardDescriptionService rewardDescriptions;
    readonly VellScriptableDatabase scriptableDatabase;
    readonly LocalizationHelper localizationHelper;

    /// <summary>The store's products by SKU: one for each offer for real money, and another one if the offer can be on sale.</summary>
    readonly OrderedDictionary<string, ILocalPurchaseInfo> localPurchaseInfoMap = [];

    /// <summary>The offers for real money, by the SKUs of both products.</summary>
    readonly Dictionary<string, RealCurrencyPurchaseInfo> realPurchaseSkuMap = [];
    readonly Dictionary<string, VirtualCurrencyPurchaseInfo> virtualPurchaseIdMap = [];
    readonly OrderedDictionary<string, CustomBannerInfo> shopBannerScriptableMap = [];
    ILocalPurchaseInfo? defaultPurchaseInfo;

    public VellPurchaseDatabase(
        World world, ITimeService timeService, GameConstantsScriptable gameConstants, VellScriptableDatabase scriptableDatabase,
        RewardDescriptionService rewardDescriptions, LocalizationHelper localizationHelper, [InjectOptional] LiveOpsPayloadCollection? payloads = null)
    {
        (this.scriptableDatabase, this.rewardDescriptions) = (scriptableDatabase, rewardDescriptions);
        this.localizationHelper = localizationHelper;
        SuccessfullyGatheredAllOnlinePurchases = payloads != null;
        var records = new ShopRecords(world.Resources, payloads, timeService.CurrentGlobalUTCDateTime);
        features = records.Load<VellShopItemFeature>("FeaturedProducts").ToLookup(feature => feature.Record.FeaturedItemId, feature => feature.Record);
        AddRealCurrencyOffers(records);
        AddVirtualCurrencyOffers(records, gameConstants.EconomyScriptable);
        AddRewardedVideos(records);
        AddBanners(records);
    }

    public VellShopItemCollection CompleteShopItemCollection { get; } = new();

    /// <summary>Whether live content was available. If not, there may be more offers than can be listed now.</summary>
    public bool SuccessfullyGatheredAllOnlinePurchases { get; }
    public IReadOnlyList<ILocalPurchaseInfo> AllAvailableLocalPurchaseInfos => localPurchaseInfoMap.Values;

    public ILocalPurchaseInfo? GetLocalPurchaseInfoForSku(string sku) => localPurchaseInfoMap.GetValueOrDefault(sku);
    public ILocalPurchaseInfo? GetDefaultPurchaseInfo() => defaultPurchaseInfo;

    /// <summary>Also finds an offer by the product that is sold instead during a sale.</summary>
    public RealCurrencyPurchaseInfo? GetRealCurrencyPurchaseInfoForSku(string sku) => realPurchaseSkuMap.GetValueOrDefault(sku);
    public VirtualCurrencyPurchaseInfo? GetVirtualCurrencyPurchaseInfoForId(string id) => virtualPurchaseIdMap.GetValueOrDefault(id);

    /// <summary>Returns the authored banners in the order in which they were loaded.</summary>
    public IReadOnlyList<CustomBannerInfo> GetShopBanners() => shopBannerScriptableMap.Values;
}
