/*
 * Stands in for the shop's controller service with listings that its user fills in. CreateTab and
 * CreateItem build the data, the caller puts the items into Items, and ListShopItems hands them
 * out. After changing anything that the buttons show, Rebuild signals it through
 * RebuildPurchaseButtons. A tapped item carries its window's configuration as payload. ItemClicked
 * unpacks it and spawns a window, which stays out of the pool until ReturnWindow is called.
 */
using Vell.Game.Shop;
using Kestra.Vantrel.Util.Promise;
using R3;

namespace Vell.App.Debug;

/// <summary>A shop with an item of every look. A tap opens the purchase window, where nothing can be bought.</summary>
sealed class SampleShop(
    [Inject("regular")] ShopPurchasableButton.Factory regularButtons, [Inject("rewarded")] ShopPurchasableButton.Factory rewardedButtons,
    [Inject("banner")] ShopPurchasableButton.Factory bannerButtons, ShopPanelCategoryComp.Pool sections, ShopMinorContentContainer.Factory rows,
    SpriteContentFactory pictureFactory, Lazy<ShopPurchaseModal.Pool> purchaseWindows) : IShopControllerService
{
    /// <summary>
    /// Keeps no past signals: a Rebuild reaches only those who are subscribed at that moment.
    /// </summary>
    readonly Subject<Unit> rebuilds = new();

    /// <summary>The items that the next listing returns, or null to make it fail.</summary>
    public IReadOnlyList<ShopItem>? Items { get; set; } = [];
    /// <summary>
    /// Counts failed listings too, as it goes up before the outcome is decided.
    /// </summary>
    public int ListingCount { get; private set; }

    /// <summary>The number of pointing fingers that are requested now. They aren't drawn.</summary>
    public int Fingers { get; private set; }
    /// <summary>
    /// The window of the latest tap, null before the first one. ReturnWindow doesn't clear it, so a
    /// value here doesn't prove that the window is open.
    /// </summary>
    public ShopPurchaseModal? Window { get; private set; }

    public bool SuccessfullyGatheredAllOnlinePurchases => true;
    public Observable<string> DefaultHighlightedBadgeText => Observable.Return("TODAY");
    public Observable<Unit> RebuildPurchaseButtons => rebuilds;

    public void Rebuild() => rebuilds.OnNext(default);

    /// <summary>
    /// All tabs share the same section pool and row factory. Without a description the tab gets
    /// null, not an observable of an empty text.
    /// </summary>
    public ShopTab CreateTab(int priority, string title, string? description = null) => new()
    {
        Priority = priority,
        TitleAndDescription = new(Observable.Return(title), description == null ? null : Observable.Return(description)),
        CategoryContainerPool = sections,
        MinorContentContainerFactory = rows,
    };

    /// <param name="price">In gems, or in money if it contains a dollar sign. Null for an item that is paid for by watching a video.</param>
    public ShopItem CreateItem(ShopTab tab, string title, string icon, string? price, ShopPlacementType type = ShopPlacementType.Small,
        bool isHighlighted = false, string? badge = null, ShopBanner.Factory? banner = null)
    {
        // A missing price compares as null == false, which is false, so it counts neither as gems
        // nor as money. "80" gives true, "$4.99" and null give false.
        bool isForGems = price?.Contains('$') == false;
        // "80" is wrapped in the gem style, "$4.99" stays as it is, and null becomes "FREE".
        string cost = price == null ? "FREE" : isForGems ? $"<style=\"PremiumCurrency\">{price}</style>" : price;
        return new()
        {
            PurchaseInfo = new(Observable.Return(CreatePicture(icon)), new(Observable.Return(title), Observable.Return("What is in it? Open it and see.")),
                Observable.Return(cost), badge == null ? null : Observable.Return(badge), IsInteractable: null),
            Extras = isForGems ? new BasicActionResponse<CurrencyType>(CurrencyType.PremiumCurrency) : null,
            PlacementInfo = new()
            {
                Id = title,
                ShopTab = tab,
                ShopPlacementType = type,
                IsHighlighted = isHighlighted,
                BannerFactory = banner,
                ButtonFactory = price == null ? rewardedButtons : banner == null ? regularButtons : bannerButtons,
            },
            OnClickedPayload = new BasicActionResponse<ShopPurchaseModal.Config>(new()
            {
                BannerFactory = banner,
                PreviewHighlightInformation = new(CreatePicture(icon), new(Observable.Return(title), Observable.Return("Everything a young star traveller needs."))),
                // Each row begins with a number, or with none if it is 0.
                ContentList = [new(1, title, CreatePicture(icon)), new(0, "80 gems", CreatePicture("kit/icons/currency_premium")), new(3, "Bright Crystal", CreatePicture("kit/icons/crystal_bright"))],
                CostText = Observable.Return(cost),
                CheckCanMakePurchase = () => true,
                Hint = static () => "Tap once, take a breath, then tap again to buy.",
            }),
        };
    }

    public IPromise<IEnumerable<ShopItem>> ListShopItems(ShopPanelContext ctx)
    {
        ListingCount++;
        // The promise is settled before it is returned, so a listing has no loading phase. An
        // empty list is a success without items; only null rejects.
        var listing = new Deferred<IEnumerable<ShopItem>>();
        if (Items == null) listing.Reject(new("The network is away"));
        else listing.Resolve(Items);
        return listing;
    }

    public IVantrelWrapper? CreateControllerContext(IVantrelWrapper? panelPayload) => null;
    public IPromise? PreviewItem(IVantrelWrapper? payload) => null;

    public IDisposable CreatePointyFinger(UIRect content)
    {
        Fingers++;
        // Each caller takes back its own request by disposing the handle. Disposing it again
        // changes nothing, as the action runs once.
        return Disposable.Create(() => Fingers--);
    }

    public void ItemClicked(ShopClickContext ctx)
    {
        // Expects the payload that CreateItem stores in OnClickedPayload, a wrapped
        // ShopPurchaseModal.Config.
        ctx.ClickPayload!.TryResolve(out ShopPurchaseModal.Config? config);
        // The pool is lazy, so it is resolved at the first tap and not when the shop is
        // constructed.
        Window = purchaseWindows.Value.Spawn(config!);
        Window.Panel.SetActive(true);
    }

    /// <summary>Returns the purchase window to its pool.</summary>
    public void ReturnWindow() => purchaseWindows.Value.Despawn(Window!);

    /// <summary>
    /// Takes a path below the Resources folder, without that prefix: "kit/icons/crystal_bright"
    /// becomes "Resources/kit/icons/crystal_bright".
    /// </summary>
    IFactory<UIRect, IFinishableRectContent> CreatePicture(string icon) => pictureFactory.Create(new(new WeakAssetReference("Resources/" + icon), Scale: 1, Offset: default));
}
