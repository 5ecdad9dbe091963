/*
 * Turns catalogue offers into tabs and items for the shop. The MakeItem overloads for virtual and
 * real currency work out the cost, the discount, the window and the purchase, then pass them to a
 * third overload, which builds the common parts and attaches the click payload. Rewarded videos
 * take a path of their own, whose texts follow the clock. A window's configuration is created only
 * when the payload's CreateWindow runs, so its contents and hints reflect the inventory at that
 * moment and not when the item was made.
 */
using System.Globalization;
using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Ads;

namespace Vell.Game.Shop;

// Creates the shop's entries from the catalogue's offers.
public sealed partial class ShopInformationService
{
    /// <summary>The purchase that a tap on an offer begins.</summary>
    /// <param name="DoPurchase">Resolves with what the player has received. Rejected if nothing was bought.</param>
    /// <param name="Cost">Null for real money.</param>
    sealed record PurchashableItemClickPayload(
        Func<ShopPurchaseModal.Config> CreateWindow, Func<ShopState, IPromise<CollectedRewards[]>> DoPurchase, Currency? Cost = null);

    /// <summary>
    /// A type of its own, so that a tap on a video can be told from a purchase. It needs neither a
    /// window nor a cost.
    /// </summary>
    sealed record RewardedVideoItemClickPayload(RewardedVideoInShopInfo Offer);

    [Inject] readonly ITimeService timeService = null!;
    [Inject] readonly RewardDescriptionService rewardDescriptionService = null!;
    [Inject] readonly VellScriptableDatabase scriptableDatabase = null!;
    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly SpriteContentFactory spriteContentFactory = null!;
    [Inject] readonly ShopBannersDatabase shopBannersDatabase = null!;
    [Inject] readonly IReadableInventory inventory = null!;
    [Inject] readonly VellWaterfallAdManager adManager = null!;
    [Inject] readonly AdTimerManager adTimerManager = null!;
    [Inject] readonly ShopPanelCategoryComp.Pool categoryContainerPool = null!;
    [Inject] readonly ShopMinorContentContainer.Factory minorContentContainerFactory = null!;
    /// <summary>
    /// These three factories share one type and differ only in their binding id. MakeItem chooses
    /// between regular and banner buttons; videos use the rewarded ones.
    /// </summary>
    [Inject("regular")] readonly ShopPurchasableButton.Factory regularButtons = null!;
    [Inject("rewarded")] readonly ShopPurchasableButton.Factory rewardedButtons = null!;
    [Inject("banner")] readonly ShopPurchasableButton.Factory bannerButtons = null!;

    /// <summary>
    /// The same instance goes into each placement and window created here, so a later change of its
    /// value can reach items that already exist.
    /// </summary>
    readonly ReactiveProperty<bool> shouldShowPointyFingerOnPurchase = new(false);

    ShopTab MakeTab(ShopTabScriptable tab) => new()
    {
        Priority = tab.OrderIndex,
        TitleAndDescription = new(TextOrNone(tab.LocalizatedID), TextOrNone(tab.LocalizedDescriptionID)),
        CategoryContainerPool = categoryContainerPool,
        MinorContentContainerFactory = minorContentContainerFactory,
    };

    ShopItem MakeItem(VirtualCurrencyPurchaseInfo offer, ShopTab tab)
    {
        // Any cost other than premium currency is described as too few coins.
        string tooExpensive = Text(offer.CostType == CurrencyType.PremiumCurrency ? "shop_too_few_gems" : "shop_too_few_coins", LocalizedTextCategory.shop);
        // A cost of 80 instead of 100 gives 1 - 0.8 = 0.2, shown as 20 percent. The cast precedes
        // the division so that whole amounts keep their fraction. With costs of 0 or more, the
        // comparison also rules out dividing by an original amount of 0.
        string? discount = offer.CostAmount < offer.OriginalCostAmount ? FormatDiscountPercentage(1 - (decimal)offer.CostAmount / offer.OriginalCostAmount) : null;
        return MakeItem(offer, tab, offer.LocalizedButtonCost, discount, new(
            () => CreateWindowConfig(offer, offer.LocalizedCost, CanPay, CreateListContents(offer), preview: null, () => HasEnough() ? null : tooExpensive),
            state => AttemptVirtualPurchase(offer, state), new(offer.CostType, offer.CostAmount)));

        // The purchase that the tutorial's tour asks for is free.
        bool HasEnough() => tourVirtualPurchaseComplete != null || inventory.GetCurrency(offer.CostType) >= offer.CostAmount;

        // Unlike HasEnough, this has a side effect: it makes the HUD react to the missing
        // currency. The window's hint therefore uses HasEnough, which can be evaluated repeatedly.
        // With 50 coins and a cost of 80, the hint is the text above and this returns false.
        bool CanPay()
        {
            if (HasEnough()) return true;
            gameHud.InsufficientCurrency(offer.CostType);
            return false;
        }
    }

    /// <param name="discounted">The product that is sold instead while the offer is on sale; null if it isn't.</param>
    ShopItem MakeItem(RealCurrencyPurchaseInfo offer, IPurchasableProduct product, IPurchasableProduct? discounted, ShopTab tab)
    {
        // This product determines both the price shown and what AttemptRealPurchase buys, so the
        // two can't drift apart during a sale.
        var currentProduct = discounted ?? product;
        // 7.99 instead of 9.99 gives about 0.2, shown as 20 percent. A discounted product that
        // costs the same or more gets no percentage, although it is still the one that is sold.
        bool isCheaper = currentProduct.LocalizedPrice < product.LocalizedPrice;
        string cost = StorePrice.Format(product, currentProduct);
        // An authored override wins over the primary reward. If neither yields an item, the window
        // gets no preview payload.
        var preview = offer.PreviewPurchaseItemOverride ?? rewardDescriptionService.GetPrimaryUIItemResource(offer.FixedRewards);
        // After their first payment, players no longer see advertisements that they didn't ask for, so this isn't promised to them again.
        var noAds = new ShopModalListItem.ContentConfig(Count: 0, rewardDescriptionService.GetNoAdsText(), CreatePicture(rewardDescriptionService.NoRequiredAdsAsset));
        // HasPaid is read when the window is created, so a payment made after the item was built
        // already removes the row about advertisements. No cost is given to the payload, which
        // marks the offer as one for real money.
        return MakeItem(offer, tab, cost, isCheaper ? FormatDiscountPercentage(1 - currentProduct.LocalizedPrice / product.LocalizedPrice) : null, new(
            () => CreateWindowConfig(offer, cost, static () => true, adManager.HasPaid ? CreateListContents(offer) : [.. CreateListContents(offer), noAds], preview),
            _ => AttemptRealPurchase(currentProduct)));
    }

    ShopItem MakeItem(PurchaseInfo offer, ShopTab tab, string cost, string? discount, PurchashableItemClickPayload onClick)
    {
        var (information, placement) = (offer.PurchaseInformation, offer.PlacementInformation);
        // Null if the offer isn't a banner or if the database doesn't know the id. Either way the
        // item falls back to the regular button below.
        var banner = placement.ShopPlacementType == ShopPlacementType.Banner ? FindBanner(placement.FeatureBannerID) : null;
        // An expiry time takes precedence over a discount, as there is only one badge. The
        // remaining time is formatted anew with each value of the clock, whereas a discount is
        // fixed when the item is made.
        var badge = information.ExpiryTime is { } expiry
            ? timeService.ObservableGlobalUTCDateTime.Select(_ => localizationHelper.FormatExpiryTime(expiry.Time))
            : discount == null ? null : Observable.Return(discount);
        return new()
        {
            PlacementInfo = CreatePlacement(placement, tab, banner == null ? regularButtons : bannerButtons, banner),
            PurchaseInfo = new(
                Observable.Return(GetPictureFactory(offer)),
                new(Observable.Return(information.ButtonTitle), Observable.Return(information.ButtonDescription)), Observable.Return(cost), badge, IsInteractable: null),
            // Only for PriceLook, which colours offers for coins and gems differently from those for real money.
            Extras = onClick.Cost == null ? null : new BasicActionResponse<CurrencyType>(onClick.Cost.Type),
            OnClickedPayload = new BasicActionResponse<PurchashableItemClickPayload>(onClick),
        };
    }

    /// <summary>Creates an entry that can be tapped if a video is available and the cooldown since the last one is over.</summary>
    ShopItem CreateRewardedVideoInShop(RewardedVideoInShopInfo offer, ShopTab tab)
    {
        // The title, the button's text and whether it can be tapped all follow this clock, so an
        // item changes by itself once its cooldown ends or a video becomes available.
        var everySecond = timeService.ObservableGlobalUTCDateTime;
        // Looked up once and reused. While the offer isn't ready, the button's text is empty and
        // the title gives the reason.
        string freeText = $"<sprite name=\"kit/icons/ad_video\"> {Text("shop_free", LocalizedTextCategory.shop)}";
        return new()
        {
            PlacementInfo = CreatePlacement(offer.PlacementInformation, tab, rewardedButtons, banner: null),
            PurchaseInfo = new(
                Observable.Return(CreatePicture(rewardDescriptionService.GetPrimarySimpleAsset(offer.SpriteReference, offer.FixedRewards))),
                new(everySecond.Select(_ => GetTitle(offer)), LocalizedDescription: null),
                everySecond.Select(_ => IsReady(offer) ? freeText : ""), BadgeText: null, everySecond.Select(_ => IsReady(offer))),
            OnClickedPayload = new BasicActionResponse<RewardedVideoItemClickPayload>(new(offer)),
        };
    }

    bool IsReady(RewardedVideoInShopInfo offer) => adManager.PlacementAvailable(offer.AdPlacement) && adTimerManager.IsVideoRewardReady(offer.CooldownType);

    /// <summary>
    /// Checks in order of what the player should know. A missing video is reported even if the
    /// cooldown is running too, so the remaining time appears only when a video is available and
    /// waiting is all that is left.
    /// </summary>
    string GetTitle(RewardedVideoInShopInfo offer)
    {
        if (IsReady(offer)) return offer.LocalizedTitle;
        if (!adManager.PlacementAvailable(offer.AdPlacement)) return Text("shop_rewardvideo_unavailable", LocalizedTextCategory.shop);
        return Text("shop_rewardvideo", LocalizedTextCategory.shop) + Text("shop_rewardvideo_in", LocalizedTextCategory.shop)
            + " " + adTimerManager.VideoAdRewardCooldownRemaining(offer.CooldownType);
    }

    ShopPlacementInfo CreatePlacement(VellPlacementInformation placement, ShopTab tab, ShopPurchasableButton.Factory buttons, ShopBanner.Factory? banner) => new()
    {
        ButtonFactory = buttons,
        ShowPointyFinger = shouldShowPointyFingerOnPurchase,
        Id = placement.Id,
        ShopTab = tab,
        ShopPlacementType = placement.ShopPlacementType,
        BannerFactory = banner,
    };

    /// <param name="obstacle">Returns what keeps the player from buying the offer now; null if nothing does.</param>
    ShopPurchaseModal.Config CreateWindowConfig(
        PurchaseInfo offer, string cost, Func<bool> canPay, IReadOnlyList<ShopModalListItem.ContentConfig> contents, IUIItemResource? preview,
        Func<string?>? obstacle = null)
    {
        // Ownership is only a hint and doesn't prevent the purchase. It is determined once per
        // window.
        string hint = FindOwnedHero(offer) is { } ownedHero
            ? Text("shop_hero_owned", LocalizedTextCategory.shop).Replace("[#name]", rewardDescriptionService.GetLocalizedTitleFromObject(ownedHero))
            : Text("shop_confirm_hint", LocalizedTextCategory.shop);
        var information = offer.PurchaseInformation;
        var picture = rewardDescriptionService.GetPrimarySimpleAsset(offer.PreviewPurchaseItemOverride, offer.ButtonAvatarOverride, offer.FixedRewards);
        // Hint is evaluated on each call, so the text about missing currency gives way to the
        // normal hint as soon as the player has enough. The banner is looked up by the custom id
        // or, if that is empty, by the placement's id; an unknown id gives null.
        return new()
        {
            CostText = Observable.Return(cost),
            BannerFactory = FindBanner(offer.CustomBannerID.Length > 0 ? offer.CustomBannerID : offer.PlacementInformation.Id),
            PreviewHighlightInformation = offer.SkipPreview ? null
                : new(CreatePicture(picture), new(Observable.Return(information.PreviewTitle), Observable.Return(information.PreviewDescription))),
            ContentList = contents,
            CheckCanMakePurchase = canPay,
            Hint = () => obstacle?.Invoke() ?? hint,
            TutorialHighlight = shouldShowPointyFingerOnPurchase,
            PreviewPayload = preview == null ? null : new BasicActionResponse<IUIItemResource>(preview),
        };
    }

    /// <summary>
    /// Empty if the offer doesn't list its contents. Sets are unpacked after sorting, so the rows
    /// of a set's rewards take the place that the set had.
    /// </summary>
    ShopModalListItem.ContentConfig[] CreateListContents(PurchaseInfo offer) => !offer.ListContents ? [] :
    [
        .. rewardDescriptionService.SortRewards(offer.FixedRewards).SelectMany(Unpack).Select(reward =>
        {
            // 0 for currencies, whose titles contain the amount.
            rewardDescriptionService.SelectReward(reward, out int count, new(
                static hero => hero.number, static alien => alien.number, static crystal => crystal.number, static set => set.number));
            var item = rewardDescriptionService.GetUIItemResource(reward);
            // A reward without a title gets an empty one, and one without a picture gets the
            // unspecified avatar, so it still has a row. Without an item resource, the row has no
            // payload.
            return new ShopModalListItem.ContentConfig(
                count, rewardDescriptionService.GetLocalizedTitleFromObject(reward) ?? "",
                CreatePicture(rewardDescriptionService.GetSimpleAsset(reward) ?? rewardDescriptionService.UnspecifiedItemAvatar),
                item == null ? null : new BasicActionResponse<IUIItemResource>(item));
        }),
    ];

    /// <summary>Returns an offered hero whom the player already owns with at least as many stars, or null. Only one of the two could ever lead a team.</summary>
    FixedCharacterReward? FindOwnedHero(PurchaseInfo offer) =>
        rewardDescriptionService.SortRewards(offer.FixedRewards).SelectMany(Unpack).OfType<FixedCharacterReward>().FirstOrDefault(offeredHero => inventory
            .GetAllCharacters().Any(hero => hero.Representation.CharacterBase.BaseID == offeredHero.characterId && hero.Progress.StarTier.Current >= offeredHero.starTier));

    /// <summary>Splits a set into its hero and its alien, so that each has its own row.</summary>
    IEnumerable<object> Unpack(object reward) => reward is FixedSetReward { number: 1 } set && scriptableDatabase.GetSetBase(set.setID) is { } setBase
        ? rewardDescriptionService.SortRewards(setBase.GetRewards(set.starTier, set.level)) : [reward];

    /// <summary>
    /// Shows hero and alien side by side only if no button picture was authored, the primary reward
    /// is a set and both its members are found. Otherwise a single picture is used. The pattern
    /// also accepts an override that is null, not just one without a path.
    /// </summary>
    IFactory<UIRect, IFinishableRectContent> GetPictureFactory(PurchaseInfo offer) =>
        offer.ButtonAvatarOverride is not { HasAssetPath: true }
        && rewardDescriptionService.GetPrimaryUIItemResource(offer.FixedRewards) is SetBaseScriptable setBase
        && scriptableDatabase.GetCharacterBase(setBase.CharacterID) is IUIItemResource hero && scriptableDatabase.GetAlienBase(setBase.TorkID) is IUIItemResource alien
            ? new PairPicture.Factory(instantiator, CreatePicture(hero.SimpleWeakAsset), CreatePicture(alien.SimpleWeakAsset))
            : CreatePicture(rewardDescriptionService.GetPrimarySimpleAsset(offer.ButtonAvatarOverride, offer.FixedRewards));

    /// <summary>
    /// Takes a fraction, not a percentage. Math.Round rounds halves to the even number, so 0.125
    /// becomes 12 and 0.335 becomes 34; a discount of 0.004 is shown as 0.
    /// </summary>
    string FormatDiscountPercentage(decimal fraction) => Text("shop_discount_percent", LocalizedTextCategory.shop)
        .Replace("[#percent]", Math.Round(fraction * 100).ToString("0", CultureInfo.InvariantCulture));

    /// <summary>
    /// Returns null for an unknown id, which callers rely on to do without a banner.
    /// </summary>
    ShopBanner.Factory? FindBanner(string id) => shopBannersDatabase.IDBanners.GetValueOrDefault(id)?.Factory;

    IFactory<UIRect, IFinishableRectContent> CreatePicture(IWeakAssetReference picture) => spriteContentFactory.Create(new(picture, Scale: 1, Offset: Vector2.Zero));

    /// <summary>
    /// An empty key means that the tab has no such text. Otherwise the text is looked up now and
    /// emitted once, so it doesn't follow later changes.
    /// </summary>
    Observable<string>? TextOrNone(string key) => key.Length == 0 ? null : Observable.Return(Text(key, LocalizedTextCategory.menu));
}
