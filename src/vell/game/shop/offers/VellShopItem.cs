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

    /// <summary>Whether the purchase window leaves out the offer's picture, title and description, so that the banner shows the prize and the title.</summary>
    public bool skipPreview;

    /// <summary>The id of the hero, alien, crystal or set that represents the offer.</summary>
    public string previewPurchaseItemOverride = "";
    public LocalizationPair previewTitleOverride;
    public LocalizationPair previewDescriptionOverride;
    public bool listContents = true;
    public bool useSmallShopPlacement = true;
}
