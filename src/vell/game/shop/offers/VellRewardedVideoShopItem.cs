using Vell.Framework.Localization;
using Vell.Game.Services;

namespace Vell.Game.Shop;

/// <summary>An authored reward for watching a video. The shop shows it as a <see cref="RewardedVideoInShopInfo"/>.</summary>
[LiveContent]
public sealed class VellRewardedVideoShopItem : Asset
{
    public string Id = "";
    public FixedRewardsScriptable? FixedRewards;
    public VideoAdCooldownType CooldownType;
    public string AdPlacement = "";
    public int Priority;
    public bool UseSmallShopPlacement = true;
    public WeakAssetReference? SpriteReference;
    public LocalizationPair TitleOverride;
    public LocalizationPair DescriptionOverride;
    public ShopTabScriptable? InShopTab;
    public LiveDataConditional VisibleWhen;
}
