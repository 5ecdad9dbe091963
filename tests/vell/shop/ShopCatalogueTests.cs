/*
 * Builds the shop's catalogue from the game's own offers plus live content, and checks which
 * offers, prices, banners and expiry times come out. Each test hands its assets to BuildCatalogue,
 * which wraps them in an in-memory Bundle, binds that in the profile's container and only then
 * creates the VellPurchaseDatabase. The game's own offers remain in the catalogue, so the tests
 * look at the first entries or search by ID or product.
 */
using Kestra.Vantrel;
using Vell.Game.LiveEvents;
using Vell.Game.Shop;
using Vell.Tests.Profile;

namespace Vell.Tests.Shop;

/// <summary>Tests which offers and banners the shop has when live content is added to the game's own.</summary>
public sealed class ShopCatalogueTests : IDisposable
{
    readonly TestProfile profile = new();

    public void Dispose() => profile.Dispose();

    [Fact]
    public void Of_several_offers_with_the_same_product_or_ID_only_the_last_one_is_sold()
    {
        // "early one" gives way to "late one", which has the same product, and "twice old" to
        // "twice new", which has the same ID. The two that are left are listed in reverse order.
        var catalogue = BuildCatalogue(
            CreateOfferForMoney("early", "one"), CreateOfferForMoney("late", "one"), CreateOfferForMoney("twice", "old"), CreateOfferForMoney("twice", "new"),
            new VellVirtualCurrencyShopItem { Id = "late" }, new VellVirtualCurrencyShopItem { Id = "early", Amount = 1 }, new VellVirtualCurrencyShopItem { Id = "early", Amount = 2 },
            new VellRewardedVideoShopItem { Id = "late" }, new VellRewardedVideoShopItem { Id = "early" });

        // The newest offers come first. Further ones belong to the game itself.
        var offers = catalogue.CompleteShopItemCollection;
        Assert.Equal(["twice new", "late one"], offers.RealCurrencyInfos.Take(2).Select(offer => $"{offer.PlacementInformation.Id} {offer.MainPurchaseInfo.Sku}"));
        // The store still gets the product "old", although the offer with it was replaced.
        Assert.Equal(["new", "old", "one"], catalogue.AllAvailableLocalPurchaseInfos.Take(3).Select(product => product.Sku));
        // Of the two gem offers called "early" the later one, with the amount 2, is left.
        Assert.Equal(2, offers.VirtualCurrencyInfos[0].CostAmount);
        // An offer for money has this ID already.
        Assert.DoesNotContain(offers.VirtualCurrencyInfos, offer => offer.PlacementInformation.Id == "late");
        // The video "early" stays, although a gem offer has the same ID and so had an offer for
        // money that was replaced. Only an offer for money that is still sold takes an ID away
        // from the videos.
        Assert.Equal("early", offers.RewardedVideoInShopInfos[0].PlacementInformation.Id);
        Assert.DoesNotContain(offers.RewardedVideoInShopInfos, offer => offer.PlacementInformation.Id == "late");
    }

    [Fact]
    public void Of_two_banners_with_one_ID_the_first_is_shown_and_none_replaces_an_offer_for_money()
    {
        // The game itself sells "gems_jar" for money and "buy_star" for gems.
        var first = new ShopBannerCustom { Id = "summer" };
        // With banners the first one wins, while with offers the last one does. "gems_jar" is
        // dropped because an offer for money has this ID; the gem offer "buy_star" doesn't get in
        // the way of its banner.
        var banners = BuildCatalogue(first, new ShopBannerCustom { Id = "summer" }, new ShopBannerCustom { Id = "gems_jar" }, new ShopBannerCustom { Id = "buy_star" }).GetShopBanners();
        Assert.Same(first, banners.Single(banner => banner.Banner.Id == "summer").Banner);
        Assert.DoesNotContain(banners, banner => banner.Banner.Id == "gems_jar");
        Assert.Contains(banners, banner => banner.Banner.Id == "buy_star");
    }

    /// <summary>The price is 100 gems. The scale is null if another offer is on sale.</summary>
    [Theory]
    [InlineData(null, 100, 100, false)]
    [InlineData(.5f, 50, 100, true)]
    [InlineData(.6f, 61, 100, true)]    // 60.000002 in single precision
    [InlineData(1f, 100, 100, true)]    // counts as a sale, although the price stays the same
    [InlineData(1.5f, 150, 150, false)]
    public void A_sale_rounds_the_scaled_price_up_and_shows_the_original_one_only_if_it_was_higher(float? scale, int cost, int original, bool isDiscounted)
    {
        var item = new VellVirtualCurrencyShopItem { Id = "x", Amount = 100, CostType = CurrencyType.PremiumCurrency, NotificationPriority = 1 };
        // Without a scale the sale is for "y", so its cost scale of 0 never reaches "x". The
        // different priorities, 1 and 2, show whether the offer took over the one of the sale.
        var offer = BuildCatalogue(item, new VellVirtualCurrencySale { ItemsOnSale = [scale == null ? "y" : "x"], CostScale = scale ?? 0, NotificationPriority = 2 })
            .GetVirtualCurrencyPurchaseInfoForId("x")!;
        // A scale of .6 gives slightly more than 60 and is rounded up to 61. With 1.5 the original
        // amount rises to 150 as well, so the increase isn't presented as a sale.
        Assert.Equal((cost, original), (offer.CostAmount, offer.OriginalCostAmount));
        Assert.Equal(isDiscounted, offer.PurchaseInformation.IsDiscounted);
        Assert.Equal(isDiscounted ? 2 : 1, offer.PurchaseInformation.NotificationPriority);
        // A scale of 1 is a sale with equal prices. The crossed-out price therefore depends on the
        // two amounts and not on IsDiscounted.
        string originalPrice = cost < original ? "<color=#888888><s>100</s></color> " : "";
        Assert.Equal($"<style=\"PremiumCurrency\">{originalPrice}{cost}</style>", offer.LocalizedButtonCost);
    }

    [Theory]
    [InlineData("reduced", "reduced", true)]
    [InlineData("", null, false)]
    [InlineData("gems.beacon", null, false)]    // belongs to another offer
    public void A_real_money_sale_needs_a_discounted_product_of_its_own_in_the_store(string discountSku, string? product, bool isDiscounted)
    {
        var catalogue = BuildCatalogue(CreateOfferForMoney("x", "full", discountSku), new VellRealCurrencySale { ItemsOnSale = ["x"] });
        var offer = catalogue.GetRealCurrencyPurchaseInfoForSku("full")!;
        // A sale without a usable product of its own leaves the offer at its full price and
        // doesn't mark it as discounted.
        Assert.Equal((product, isDiscounted), (offer.DiscountPurchaseInfo?.Sku, offer.PurchaseInformation.IsDiscounted));
        // A discounted offer can be found by both of its products, "full" and "reduced", and both
        // lead to the same object.
        if (product != null) Assert.Same(offer, catalogue.GetRealCurrencyPurchaseInfoForSku(product));
    }

    [Fact]
    public void A_discounted_offer_expires_together_with_the_live_content_of_its_sale()
    {
        // Set before the catalogue is built and within the week of the live content, so that its
        // sale is running.
        profile.Time.Now = new(2030, 7, 3, 12, 0, 0, DateTimeKind.Utc);
        var resources = World.Current.Resources;
        // Both assets are needed: the config ends up in the bundle's Meta, and the sale is content
        // that the catalogue loads from the bundle.
        var catalogue = BuildCatalogue(resources.Load<CVXAssetBundleConfig>("LiveOps/SummerGems/Bundle"), resources.Load<VellRealCurrencySale>("LiveOps/SummerGems/Sale"));
        // This live content reduces the jar of gems in the first week of July.
        Assert.Equal(new DateTime(2030, 7, 8), catalogue.GetRealCurrencyPurchaseInfoForSku("gems.jar")!.PurchaseInformation.ExpiryTime!.Time);
        // This offer isn't part of the sale, so it doesn't expire although the live content does.
        Assert.Null(catalogue.GetRealCurrencyPurchaseInfoForSku("gems.beacon")!.PurchaseInformation.ExpiryTime);
    }

    [Fact]
    public void A_shop_feature_shows_its_offer_on_a_banner()
    {
        var offer = BuildCatalogue(new VellShopItemFeature { FeaturedItemId = "buy_star", SortingPriority = 7, BannerID = "wide" }).GetVirtualCurrencyPurchaseInfoForId("buy_star")!;
        // The priority and the banner ID come from the feature. The feature says nothing of a tab,
        // so "crystals" has to come from elsewhere in the catalogue.
        Assert.Equal(new("buy_star", Priority: 7, ShopTab: "crystals", ShopPlacementType.Banner, FeatureBannerID: "wide"), offer.PlacementInformation);
    }

    /// <summary>
    /// An empty discountSku means that the offer has no discounted product.
    /// </summary>
    static VellRealCurrencyShopItem CreateOfferForMoney(string id, string sku, string discountSku = "") => new() { Id = id, Sku = sku, DiscountSku = discountSku };

    /// <param name="liveContent">Live content, which comes after the game's own offers, in this order.</param>
    VellPurchaseDatabase BuildCatalogue(params Asset[] liveContent)
    {
        // The binding has to be replaced before the database is created, because the instantiator
        // takes the database's dependencies from this container.
        profile.Container.Rebind<LiveOpsPayloadCollection>().ToInstance(new([new(new Bundle(liveContent))]));
        return profile.Container.Instantiator.Create<VellPurchaseDatabase>();
    }

    /// <summary>
    /// Serves the given assets by type and in their given order, on which the rules for duplicates
    /// depend. Looking up an asset by name finds nothing and asynchronous loading throws, so
    /// content reaches the catalogue only through LoadAll.
    /// </summary>
    sealed class Bundle(Asset[] assets) : ILiveOpsAssetBundle
    {
        public string Name => "live";
        /// <summary>
        /// Most tests pass no config, and the Meta is then created with null.
        /// </summary>
        public LiveOpsAssetBundleMeta Meta { get; } = new(assets.OfType<IAssetBundleConfig>().FirstOrDefault());
        public T[] LoadAll<T>() where T : class => [.. assets.OfType<T>()];
        public T? Load<T>(string assetName) where T : class => null;
        public AssetAsyncLoadRequest LoadAsync<T>(string assetName) where T : class => throw new NotSupportedException();
        public AssetAsyncLoadRequest LoadAllAsync<T>() where T : class => throw new NotSupportedException();
        public bool Contains(string assetName) => false;
        public string[] GetAllAssetNames() => [];
    }
}
