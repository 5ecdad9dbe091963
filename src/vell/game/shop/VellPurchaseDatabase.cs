using Kestra.Vantrel.IAP;
using Vell.Framework.Localization;
using Vell.Framework.Online;

namespace Vell.Game.Shop;

/// <summary>
/// Everything that the shop sells, put together once from what comes with the game and from live content. An offer whose time is over
/// stays until the next start.
/// </summary>
public sealed partial class VellPurchaseDatabase : ILocalPurchaseInfoMap
{
    readonly RewardDescriptionService rewardDescriptions;
    readonly VellScriptableDatabase scriptableDatabase;
    readonly LocalizationHelper localizationHelper;
    readonly OrderedDictionary<string, ILocalPurchaseInfo> localPurchaseInfoMap = [];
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

    /// <summary>False: there may be more to buy than can be listed now.</summary>
    public bool SuccessfullyGatheredAllOnlinePurchases { get; }
    public IReadOnlyList<ILocalPurchaseInfo> AllAvailableLocalPurchaseInfos => localPurchaseInfoMap.Values;

    public ILocalPurchaseInfo? GetLocalPurchaseInfoForSku(string sku) => localPurchaseInfoMap.GetValueOrDefault(sku);
    public ILocalPurchaseInfo? GetDefaultPurchaseInfo() => defaultPurchaseInfo;

    /// <summary>Also by the product that is sold instead while the offer is on sale.</summary>
    public RealCurrencyPurchaseInfo? GetRealCurrencyPurchaseInfoForSku(string sku) => realPurchaseSkuMap.GetValueOrDefault(sku);
    public VirtualCurrencyPurchaseInfo? GetVirtualCurrencyPurchaseInfoForId(string id) => virtualPurchaseIdMap.GetValueOrDefault(id);

    /// <summary>Those that somebody has drawn up, the first loaded first.</summary>
    public IReadOnlyList<CustomBannerInfo> GetShopBanners() => shopBannerScriptableMap.Values;
}
