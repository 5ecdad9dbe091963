using Vell.Framework.Localization;

namespace Vell.Game.Shop;

/// <summary>Base class of authored offers, for real money and for the game's own currencies.</summary>
public abstract class VellShopItem : Asset
{
    public string Id = "";
    public int Priority;
    public int NotificationPriority;
    public FixedRewardsScriptable? FixedRewards;
    public ShopTabScriptable? inShopTab;
    public LiveDataConditional visibleWhen;
    public WeakAssetReference? buttonAvatarOverride;
    public LocalizationPair buttonTitleOverride;
    public LocalizationPair buttonDescriptionOverride;

    /// <summary>The id of the banner in the purchase window. If empty, the offer's own id is used.</summary>
    public string customBannerID = "";
    public bool skipPreview;

    /// <summary>The id of the hero, alien, loot box or set that represents the offer.</summary>
    public string previewPurchaseItemOverride = "";
    public LocalizationPair previewTitleOverride;
    public LocalizationPair previewDescriptionOverride;
    public bool listContents = true;
    public bool useSmallShopPlacement = true;
}
