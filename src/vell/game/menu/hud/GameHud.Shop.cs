using Vell.Game.Shop;

namespace Vell.Game.Menu;

// The way from the currencies to the shop.
public sealed partial class GameHud
{
    [Authored] public NavigablePanelScriptable shopPanel = null!;

    /// <summary>Only the menu has one.</summary>
    [InjectOptional] readonly PanelNavigationController? navController;
    [InjectOptional] readonly ShopPanelDive.Factory? shopFactory;
    [Inject] readonly AsyncLoadManager loadManager = null!;
    [Inject] readonly SceneDatabase sceneDB = null!;
    [Inject] readonly PendingMenuManager pendingNavigable = null!;

    /// <summary>In front of a tab.</summary>
    ShopPanelDive? shopDive;

    /// <summary>For a finger: it means the screen that is there, not one that is still on its way and would come in front of the shop.</summary>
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

    /// <summary>Opens the shop in front of the current screen, or loads the menu with it.</summary>
    public void SendToShop(ShopEntranceConfiguration? config)
    {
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
            Dive(navController.CurrentPanel, config);
            return;
        }
        // There is one already, perhaps behind other screens.
        if (isTab) navController.DoAutoNavigate(shopPanel, 1);
        if (config != null) ((NavigableShopPanel)navController.GetPanel(shopPanel)).ShopController.HighlightPurchase(config);
    }

    void Dive(IPanel below, ShopEntranceConfiguration? config)
    {
        ShopPanelDive dive = null!;
        below.SetDive(true);
        dive = shopDive = shopFactory!.Create(new(GoBack, config));
        dive.SetActive(true);

        void GoBack()
        {
            below.SetDive(false);
            shopDive = null;
            dive.SetActive(false).Done(dive.Object.Destroy);
        }
    }
}
