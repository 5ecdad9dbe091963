/*
 * Builds the shop's list of offers and keeps a state for each screen that shows it.
 * CreateControllerContext wraps a new ShopState, and StateOf reads it back from the panel context
 * in later calls. Offers for virtual currency and videos are built in Initialized, while ListAll
 * adds the real-money offers once the store has returned its prices. A tour sets PurchaseBeg on
 * its screen's state, and ListShopItems then returns that one product until the tour ends.
 */
using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Tutorial;

namespace Vell.Game.Shop;

/// <summary>Provides what the menu's shop shows, and handles the player's taps.</summary>
public sealed partial class ShopInformationService : VantrelInitializableBehaviour, IShopControllerService
{
    /// <summary>The state of one screen with the shop.</summary>
    sealed class ShopState
    {
        /// <summary>The purchase that the tutorial asks for. While it is set, the shop offers nothing else.</summary>
        public PurchaseBeg? PurchaseBeg { get; set; }
    }

    /// <summary>Entries of one kind, sorted by descending priority. Entries with the same priority keep the catalogue's order.</summary>
    sealed class Entries : List<(int Priority, ShopItem Item)>
    {
        /// <summary>
        /// OrderByDescending is a stable sort, which List.Sort isn't, and the order of equal
        /// priorities depends on that. Priorities 5, 10, 5 give the second entry, then the first,
        /// then the third.
        /// </summary>
        public IEnumerable<ShopItem> InOrder() => this.OrderByDescending(static entry => entry.Priority).Select(static entry => entry.Item);
    }

    [Inject] readonly VellPurchaseDatabase purchaseDatabase = null!;
    [Inject] readonly IPurchaseInformationService purchaseInformationService = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly TutorialTracker tutorialTracker = null!;
    [Inject] readonly PointyFinger.Factory pointyFingerFactory = null!;
    [Inject] readonly UICamera uiCamera = null!;
    [Inject] readonly InfoPanelLoot.Factory infoPanelLootFactory = null!;

    readonly Dictionary<string, ShopTab> tabs = [];

    /// <summary>The shop's entries. Those for the tutorial aren't listed, but shown on their own when the tutorial asks for a purchase.</summary>
    readonly Entries virtualCurrencyItems = [], tutorialItems = [], videoItems = [];
    /// <summary>
    /// Fired by HighlightPurchase and at the end of a tour. RunShopTour clears PurchaseBeg first,
    /// so that a listing made in response contains the full shop again.
    /// </summary>
    readonly Subject<Unit> rebuildPurchaseButtons = new();
    IPromise<IEnumerable<ShopItem>>? listing;
    ShopEntranceConfiguration? pendingEntranceConfig;

    public bool SuccessfullyGatheredAllOnlinePurchases => purchaseDatabase.SuccessfullyGatheredAllOnlinePurchases;
    public Observable<string> DefaultHighlightedBadgeText => Observable.Return(Text("shop_featured", LocalizedTextCategory.menu));
    public Observable<Unit> RebuildPurchaseButtons => rebuildPurchaseButtons;

    /// <summary>Makes the next listing highlight the offer and the tab that the configuration names.</summary>
    public void HighlightPurchase(ShopEntranceConfiguration configuration)
    {
        // Stored before the signal, because a subscriber may list the items at once and has to
        // find the configuration.
        pendingEntranceConfig = configuration;
        rebuildPurchaseButtons.OnNext(Unit.Default);
    }

    public IPromise<IEnumerable<ShopItem>> ListShopItems(ShopPanelContext ctx)
    {
        Initialize();
        // Returns before the pending configuration is taken, so a highlight requested during a
        // tour waits for the next full listing.
        if (StateOf(ctx)?.PurchaseBeg is { } purchaseBeg) return new Deferred<IEnumerable<ShopItem>>().Resolve([purchaseBeg.Product]);
        // Lists the entries only once, but tries again if the store couldn't be reached the last time.
        if (listing?.IsRejected() != false) listing = ListAll();
        // Taking the configuration also clears it, so the next listing passes null to
        // ApplyHighlights, which removes the marks again.
        var entrance = pendingEntranceConfig;
        pendingEntranceConfig = null;
        return listing.Done(items => ApplyHighlights(items, entrance));
    }

    public IVantrelWrapper? CreateControllerContext(IVantrelWrapper? panelPayload)
    {
        Initialize();
        if (panelPayload?.TryResolve(out ShopPanelProperties? properties) != true) return null;
        var state = new ShopState();
        // BeginTour sets PurchaseBeg before it returns, so the first listing for this state is
        // already restricted. If the product isn't found, PurchaseBeg stays null and the full shop
        // is listed.
        if (tutorialTracker.GetActiveBeg<TutorialBegShopPurchase>() is { } tutorialPurchase) BeginTour(tutorialPurchase, properties!, state);
        return new BasicActionResponse<ShopState>(state);
    }

    public IPromise? PreviewItem(IVantrelWrapper? payload)
    {
        if (payload?.TryResolve(out LootBaseScriptable? crystal, optional: true) != true) return null;
        var closed = new Deferred();
        // Declared first because the close callback captures it. The callback may run only after
        // Create has returned and the variable is set.
        InfoPanelLoot panel = null!;
        panel = infoPanelLootFactory.Create(() => panel.SetActive(false).Done(() => closed.Resolve()), crystal!);
        panel.SetActive(true);
        return closed;
    }

    public IDisposable CreatePointyFinger(UIRect content) => pointyFingerFactory.Create(uiCamera.Camera, content);

    /// <summary>
    /// The tabs must come first, since Add leaves out offers whose tab it can't find. This may run
    /// only once, as tabs.Add throws on a repeated id.
    /// </summary>
    protected override void Initialized()
    {
        foreach (var tab in World.Resources.LoadAll<ShopTabScriptable>("ScriptableObjects/Shop/ShopTabs")) tabs.Add(tab.TabID, MakeTab(tab));
        foreach (var offer in purchaseDatabase.CompleteShopItemCollection.VirtualCurrencyInfos)
            Add(offer.InvalidAfterTutorial ? tutorialItems : virtualCurrencyItems, offer.PlacementInformation, tab => MakeItem(offer, tab));
        foreach (var offer in purchaseDatabase.CompleteShopItemCollection.RewardedVideoInShopInfos)
            Add(videoItems, offer.PlacementInformation, tab => CreateRewardedVideoInShop(offer, tab));
    }

    protected override void Destroyed() => rebuildPurchaseButtons.Dispose();

    /// <summary>Rejected if the store doesn't return its prices.</summary>
    IPromise<IEnumerable<ShopItem>> ListAll() =>
        purchaseInformationService.InfoForSkus(purchaseDatabase.AllAvailableLocalPurchaseInfos.Select(static product => product.Sku)).ThenResolveWith(products =>
        {
            var bySku = products.ToDictionary(static product => product.Sku);
            // Local, so that another attempt after a rejection starts empty. The other entries
            // need no store prices and stay in fields.
            var realCurrencyItems = new Entries();
            foreach (var offer in purchaseDatabase.CompleteShopItemCollection.RealCurrencyInfos)
                if (bySku.TryGetValue(offer.MainPurchaseInfo.Sku, out var product))
                    Add(realCurrencyItems, offer.PlacementInformation, tab => MakeItem(offer, product, GetDiscounted(offer, bySku), tab));
            // Priority counts only within a kind: a video with priority 100 still comes after a
            // virtual currency offer with priority 1.
            return (IEnumerable<ShopItem>)[.. realCurrencyItems.InOrder(), .. virtualCurrencyItems.InOrder(), .. videoItems.InOrder()];
        });

    /// <summary>
    /// An offer can have a discount product while it isn't discounted, so both are checked. The
    /// result is also null if the store didn't return the discount product.
    /// </summary>
    static IPurchasableProduct? GetDiscounted(RealCurrencyPurchaseInfo offer, Dictionary<string, IPurchasableProduct> products) =>
        offer is { PurchaseInformation.IsDiscounted: true, DiscountPurchaseInfo: { } discount } ? products.GetValueOrDefault(discount.Sku) : null;

    void Add(Entries entries, VellPlacementInformation placement, Func<ShopTab, ShopItem> createItem)
    {
        if (tabs.TryGetValue(placement.ShopTab ?? "", out var tab)) entries.Add((placement.Priority, createItem(tab)));
        else Snitch.LogError($"Invalid shop tab ID '{placement.ShopTab}'");
    }

    /// <summary>
    /// Writes to all items and tabs, not just the named ones, because the objects are kept between
    /// listings and still carry the previous marks.
    /// </summary>
    void ApplyHighlights(IEnumerable<ShopItem> items, ShopEntranceConfiguration? entrance)
    {
        foreach (var item in items) item.PlacementInfo.IsHighlighted = item.PlacementInfo.Id == entrance?.StorePurchaseIdOverride;
        foreach (var (id, tab) in tabs) tab.IsScrollTarget = id == entrance?.StoreTabOverride;
    }

    /// <summary>
    /// Null if the context carries no ShopState. ListShopItems then lists the full shop, but
    /// ItemClicked ignores taps on purchases.
    /// </summary>
    static ShopState? StateOf(ShopPanelContext ctx) => ctx.ControllerPayload?.TryResolve(out ShopState? state) == true ? state : null;

    string Text(string key, LocalizedTextCategory category) => localizationHelper.GetLocalizedString(key, category.ToString());
}
