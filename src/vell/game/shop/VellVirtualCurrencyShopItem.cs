/*
 * Pure data without logic: each offer's price, rewards, tab, visibility condition and texts are
 * fields, and their initial values hold until something sets them.
 */
using Vell.Framework.Localization;

namespace Vell.Game.Shop;

/// <summary>An offer for one of the game's own currencies.</summary>
[LiveContent]
public sealed class VellVirtualCurrencyShopItem : Asset
{
    public string Id = "";
    public CurrencyType CostType;

    /// <summary>The price before any sale.</summary>
    public int Amount;
    public int Priority;
    public int NotificationPriority;
    /// <summary>
    /// Null until set, like the tab and the avatar override, so a reader must check all three.
    /// </summary>
    public FixedRewardsScriptable? FixedRewards;
    public ShopTabScriptable? inShopTab;
    public LiveDataConditional visibleWhen;
    public WeakAssetReference? buttonAvatarOverride;
    public LocalizationPair buttonTitleOverride;
    public LocalizationPair buttonDescriptionOverride;

    /// <inheritdoc cref="VellRealCurrencyShopItem.customBannerID"/>
    public string customBannerID = "";
    public bool skipPreview;

    /// <inheritdoc cref="VellRealCurrencyShopItem.previewPurchaseItemOverride"/>
    public string previewPurchaseItemOverride = "";
    public LocalizationPair previewTitleOverride;
    public LocalizationPair previewDescriptionOverride;
    /// <summary>
    /// This flag and the next start as true, while skipPreview and invalidOutsideTutorial start as
    /// false.
    /// </summary>
    public bool listContents = true;
    public bool useSmallShopPlacement = true;
    public bool invalidOutsideTutorial;
}
