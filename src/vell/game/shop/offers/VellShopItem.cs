using Vell.Framework.Localization;

namespace Vell.Game.Shop;

/// <summary>What every offer says, whatever it is paid with.</summary>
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

    /// <summary>The banner of the purchase window; empty: the one with the offer's own id.</summary>
    public string customBannerID = "";
    public bool skipPreview;

    /// <summary>The hero, alien, loot box or set that stands for the offer.</summary>
    public string previewPurchaseItemOverride = "";
    public LocalizationPair previewTitleOverride;
    public LocalizationPair previewDescriptionOverride;
    public bool listContents = true;
    public bool useSmallShopPlacement = true;
}
