using Vell.Game.Shop;

namespace Vell.Game.Menu;

// Opens the shop from the currencies.
public sealed partial class GameHud
{
    [Authored] public NavigablePanelScriptable shopPanel = null!;

    /// <summary>Null outside the menu.</summary>
    [InjectOptional] readonly PanelNavigationController? navController;
    [InjectOptional] readonly ShopPanelDive.Factory? shopFactory;
    [Inject] readonly AsyncLoadManager loadManager = null!;
    [Inject] readonly SceneDatabase sceneDB = null!;
    [Inject] readonly PendingMenuManager pendingNavigable = null!;

    /// <summary>The shop in front of a tab; null if it isn't open there. The tab "dives" below it in the meantime.</summary>
    ShopPanelDive? shopDive;

    /// <summary>Called when the player taps a currency. Ignored while another screen is still coming in, which would cover the shop.</summary>
    public void SendToShopTab(string? tabId)
    {
        if (navController.IsAlive() && !shopDive.IsAlive() && (navController.NonInteractive || !navController.CurrentPanel.IsFullyActive())) return;
        SendToShop(new()
        {
            StoreTabOverride = string.IsNullOrEmpty(tabId) ? null : tabId,
            FeatureStoreItemOrigin = FeaturedStoreItemOrigin.CurrencyButton,
        });
    }

    public void SendToShopItem(string? productId) => SendToShop(new()
    {
        StorePurchaseIdOverride = string.IsNullOrEmpty(productId) ? null : productId,
        FeatureStoreItemOrigin = FeaturedStoreItemOrigin.CurrencyButton,
    });

    /// <summary>Opens the shop in front of the current screen. Outside the menu, loads the menu and opens the shop there.</summary>
    public void SendToShop(ShopEntranceConfiguration? config)
    {
        // Without a template, the menu has no shop.
        if (shopPanel.PanelTemplate == null) return;
        if (!navController.IsAlive())
        {
            if (!loadManager.CanBeginAsyncLoad) return;
            if (config != null) pendingNavigable.SetFocus(shopPanel, new BasicActionResponse<ShopEntranceConfiguration>(config));
            loadManager.TryLoadSceneAsync(sceneDB.Menu!.Scene.RuntimePath!);
            return;
        }
        bool isTab = navController.CurrentTab == shopPanel;
        if (!isTab && !shopDive.IsAlive())
        {
            OpenShopInFront(navController.CurrentPanel, config);
            return;
        }
        // The shop is open already, perhaps behind other screens. The tab and the shop in front of others share one controller.
        if (isTab) navController.DoAutoNavigate(shopPanel, withSpeedMultiplier: 1);
        if (config != null) ((NavigableShopPanel)navController.GetPanel(shopPanel)).ShopController.HighlightPurchase(config);
    }

    void OpenShopInFront(IPanel coveredPanel, ShopEntranceConfiguration? config)
    {
        ShopPanelDive dive = null!;
        coveredPanel.SetDive(true);
        dive = shopDive = shopFactory!.Create(new(GoBack, config));
        dive.SetActive(true);

        void GoBack()
        {
            coveredPanel.SetDive(false);
            shopDive = null;
            dive.SetActive(false).Done(dive.Object.Destroy);
        }
    }
}
