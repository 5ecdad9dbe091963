/*
 * Turns the records from ShopRecords into the database's offers and banners. The offer methods
 * walk the records backwards and keep the first one whose id is still free. AddRealCurrencyOffers
 * has to run before the methods for virtual currency, videos and banners, because these refuse ids
 * that a real-money offer uses. The features lookup must be filled before real-money and virtual
 * currency offers are built, since CreatePlacement reads it. Products are registered in
 * localPurchaseInfoMap, and realPurchaseSkuMap leads from a SKU to its offer.
 */
using Kestra.Vantrel.IAP;
using Vell.Framework.Localization;

namespace Vell.Game.Shop;

// If two offers have the same id, the one that was loaded last counts, so that live content can replace what comes with the game.
public sealed partial class VellPurchaseDatabase
{
    /// <summary>The highlights that show an offer on a banner, by the offer's id.</summary>
    readonly ILookup<string, VellShopItemFeature> features;

    void AddRealCurrencyOffers(ShopRecords records)
    {
        var sales = records.LoadSales<VellRealCurrencySale>();
        var items = records.Load<VellRealCurrencyShopItem>("RealCurrencyProducts");
        // Live content is loaded last, so it now comes first and wins each check for duplicates.
        // Offers are also added to the collection in this reversed order.
        items.Reverse();
        // First removes the offers whose product belongs to another one already, so that they don't occupy an id.
        items.RemoveAll(item => !TryAddProduct(item.Record.Sku));
        var usedIds = new HashSet<string>();
        foreach (var (item, expiry) in items)
        {
            if (!TryAddId(item.Id, usedIds)) continue;
            var sale = sales.GetValueOrDefault(item.Id);
            if (sale != null && item.DiscountSku.Length == 0)
                Snitch.LogWarning(
                    $"Found sale on for real currency shop item '{item.Id}', yet this item's DiscountSku field is null. Disabling the discount");
            // Registered even without a sale. The main products of all items are in the map by
            // now, so a discount can't take the SKU of one of them.
            var discount = AddDiscount(item);
            // Without a discount product there is nothing to sell at the lower price. Describe
            // would otherwise mark the offer as discounted and use the sale's expiry and
            // notification priority.
            if (discount == null) sale = null;
            var offer = new RealCurrencyPurchaseInfo(
                item, localPurchaseInfoMap[item.Sku], discount, GetPreview(item), Describe(item, expiry, sale), CreatePlacement(item));
            if (item.IsDefaultPurchase) SetDefault(offer.MainPurchaseInfo);
            realPurchaseSkuMap[item.Sku] = offer;
            // Both SKUs lead to the same offer, so a purchase at either price delivers the same
            // rewards.
            if (discount != null) realPurchaseSkuMap[discount.Sku] = offer;
            CompleteShopItemCollection.RealCurrencyInfos.Add(offer);
        }
        if (defaultPurchaseInfo != null) return;
        Snitch.LogWarning("No default purchase configured! Using first purchase we can find...");
        // Stays null if there are no products at all. A dictionary doesn't guarantee its order, so
        // don't rely on which product this picks.
        defaultPurchaseInfo = localPurchaseInfoMap.Values.FirstOrDefault();
    }

    void AddVirtualCurrencyOffers(ShopRecords records, EconomyScriptable economy)
    {
        var sales = records.LoadSales<VellVirtualCurrencySale>();
        var usedIds = GetRealCurrencyIds();
        foreach (var (item, expiry) in records.Load<VellVirtualCurrencyShopItem>("VirtualCurrencyProducts").AsEnumerable().Reverse())
        {
            if (!TryAddId(item.Id, usedIds)) continue;
            bool isPremium = item.CostType == CurrencyType.PremiumCurrency;
            // Both steps round up, and the sale scales the price that is already rounded. An
            // amount of 25 with a multiplier of 1.5 gives 37.5, so 38; a CostScale of 0.25 then
            // gives 9.5, so 10.
            int originalCost = RoundUp(item.Amount * (isPremium ? economy.PremiumCurrencyMultiplier : economy.BaseCurrencyMultiplier));
            var sale = sales.GetValueOrDefault(item.Id);
            // CostScale is the share of the price that remains, not the reduction. With 1.5, a
            // price of 100 becomes 150 as both the original and the current cost, and the sale is
            // dropped below.
            int cost = sale == null ? originalCost : RoundUp(sale.Record.CostScale * originalCost);
            // A sale that raises the price isn't shown as a sale, but the higher price applies.
            if (cost > originalCost) (originalCost, sale) = (cost, null);
            var offer = new VirtualCurrencyPurchaseInfo(
                item, originalCost, cost, GetPreview(item), Describe(item, expiry, sale), CreatePlacement(item));
            // Add throws on a repeated id. TryAddId rules that out within one run, but not if this
            // method is called twice.
            virtualPurchaseIdMap.Add(item.Id, offer);
            CompleteShopItemCollection.VirtualCurrencyInfos.Add(offer);
        }
    }

    void AddRewardedVideos(ShopRecords records)
    {
        var usedIds = GetRealCurrencyIds();
        // The expiry is discarded, so a video offer carries no end date even if it comes from live
        // content.
        foreach (var (item, _) in records.Load<VellRewardedVideoShopItem>("TimeProducts").AsEnumerable().Reverse())
        {
            if (!TryAddId(item.Id, usedIds)) continue;
            CompleteShopItemCollection.RewardedVideoInShopInfos.Add(new()
            {
                LocalizedTitle = rewardDescriptions.CreateTitleFromRewards(item.TitleOverride, item.FixedRewards),
                AdPlacement = item.AdPlacement,
                CooldownType = item.CooldownType,
                FixedRewards = item.FixedRewards,
                SpriteReference = item.SpriteReference,
                Conditional = item.VisibleWhen,
                PlacementInformation = new(item.Id, item.Priority, item.InShopTab?.TabID, GetSize(item.UseSmallShopPlacement), item.Id),
            });
        }
    }

    /// <summary>If two banners have the same id, the one that was loaded first counts. For offers, it's the last.</summary>
    void AddBanners(ShopRecords records)
    {
        var offers = GetRealCurrencyIds();
        // Goes forwards, unlike the offers, so a banner from live content can't replace one with
        // the same id that comes with the game.
        foreach (var (banner, expiry) in records.Load<ShopBannerCustom>("ShopBanners"))
        {
            if (shopBannerScriptableMap.ContainsKey(banner.Id))
                Snitch.LogWarning($"Discovered duplicate banner id {banner.Id}. Skipping this banner for now. Please correct.");
            else if (offers.Contains(banner.Id))
                Snitch.LogWarning($"Discovered banner id {banner.Id} matches a purchase id. Skipping this banner for now. Please correct.");
            else
                shopBannerScriptableMap.Add(banner.Id, new(banner, expiry));
        }
    }

    /// <summary>
    /// Makes a new set for each caller, so the ids that one method adds don't block those of
    /// another.
    /// </summary>
    HashSet<string> GetRealCurrencyIds() => [.. CompleteShopItemCollection.RealCurrencyInfos.Select(offer => offer.PlacementInformation.Id)];

    /// <summary>
    /// Also reserves the id. If a, b, a are loaded, the reversed walk keeps the last a and b, and
    /// refuses the first a.
    /// </summary>
    static bool TryAddId(string id, HashSet<string> usedIds)
    {
        if (usedIds.Add(id)) return true;
        Snitch.LogWarning($"Discovered duplicate purchase id '{id}! Using highest-ordered version.");
        return false;
    }

    /// <summary>
    /// Registers the product while checking it. AddRealCurrencyOffers uses it as a filter and later
    /// reads the entry from localPurchaseInfoMap by SKU.
    /// </summary>
    bool TryAddProduct(string sku)
    {
        if (localPurchaseInfoMap.TryAdd(sku, new LocalPurchaseInfo(sku, PurchaseDurability.Consumable, IsDiscounted: false))) return true;
        Snitch.LogWarning($"Discovered duplicate purchase sku '{sku}'! Using highest-ordered version.");
        return false;
    }

    LocalPurchaseInfo? AddDiscount(VellRealCurrencyShopItem item)
    {
        if (item.DiscountSku.Length == 0) return null;
        var discount = new LocalPurchaseInfo(item.DiscountSku, PurchaseDurability.Consumable, IsDiscounted: true);
        if (localPurchaseInfoMap.TryAdd(item.DiscountSku, discount)) return discount;
        Snitch.LogWarning(
            $"Discount sku '{item.DiscountSku}' for purchase '{item.Id}' already exists in the database; skipping any potential discounts");
        return null;
    }

    void SetDefault(ILocalPurchaseInfo product)
    {
        if (defaultPurchaseInfo != null)
            Snitch.LogWarning($"Discovered more than one default purchase! Using highest-ordered one '{defaultPurchaseInfo.Sku}'");
        // The first call wins, which is the item loaded last, since the items are reversed.
        defaultPurchaseInfo ??= product;
    }

    /// <summary>
    /// Expects a sale that doesn't apply to be null already. The preview's title comes from the
    /// item's own override, or else from the name of the preview resource.
    /// </summary>
    PurchaseInformation Describe<TSale>(VellShopItem item, ExpiryTime? expiry, ShopRecord<TSale>? sale) where TSale : VellSale
    {
        var preview = scriptableDatabase.GetResource(item.previewPurchaseItemOverride);
        string? title = preview == null ? null : localizationHelper.GetName(preview);
        string? description = preview == null ? null : localizationHelper.GetDescription(preview);
        return new(
            Earlier(expiry, sale?.Expiry), sale != null, sale?.Record.NotificationPriority ?? item.NotificationPriority, item.visibleWhen,
            rewardDescriptions.CreateTitleFromRewards(item.buttonTitleOverride, item.FixedRewards),
            rewardDescriptions.CreateDescriptionFromRewards(item.buttonDescriptionOverride, item.FixedRewards),
            rewardDescriptions.CreateTitleFromRewards(Localize(item.previewTitleOverride) ?? title, item.FixedRewards),
            rewardDescriptions.CreateDescriptionFromRewards(Localize(item.previewDescriptionOverride) ?? description, item.FixedRewards));
    }

    /// <summary>
    /// Null also if the resource exists but isn't an IUIItemResource; Describe still uses its name
    /// and description.
    /// </summary>
    IUIItemResource? GetPreview(VellShopItem item) => scriptableDatabase.GetResource(item.previewPurchaseItemOverride) as IUIItemResource;
    string? Localize(LocalizationPair text) => text.IsValid ? localizationHelper.GetLocalizedString(text.Key, text.Category.ToString()) : null;

    /// <summary>
    /// The lookup gives an empty sequence for an unknown id, so offers without a highlight take the
    /// second branch. A highlight replaces the priority and makes the offer a banner even if it is
    /// set to be small; its id and tab stay.
    /// </summary>
    VellPlacementInformation CreatePlacement(VellShopItem item) => features[item.Id].LastOrDefault() is { } feature
        ? new(item.Id, feature.SortingPriority, item.inShopTab?.TabID, ShopPlacementType.Banner, feature.BannerID)
        : new(item.Id, item.Priority, item.inShopTab?.TabID, GetSize(item.useSmallShopPlacement), item.Id);

    static ShopPlacementType GetSize(bool isSmall) => isSmall ? ShopPlacementType.Small : ShopPlacementType.Standard;
    /// <summary>
    /// Null means no end. If only b is null, the comparison is false and a is returned; with ends
    /// in 10 and 3 days, the one in 3 days counts.
    /// </summary>
    static ExpiryTime? Earlier(ExpiryTime? a, ExpiryTime? b) => a == null || b?.Time < a.Time ? b : a;

    /// <summary>Always rounds up. Prices are calculated in single precision, so 60 % of 100 become 61.</summary>
    static int RoundUp(float price) => (int)MathF.Ceiling(price);
}
