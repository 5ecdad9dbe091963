using Vell.Game.Services;

namespace Vell.Game.Shop;

/// <summary>A reward for watching a video, as the shop offers it.</summary>
public sealed class RewardedVideoInShopInfo
{
    public string LocalizedTitle { get; init; } = "";
    public string AdPlacement { get; init; } = "";
    public VideoAdCooldownType CooldownType { get; init; }
    public IFixedRewards? FixedRewards { get; init; }
    public IWeakAssetReference? SpriteReference { get; init; }
    public LiveDataConditional Conditional { get; init; }
    public required VellPlacementInformation PlacementInformation { get; init; }
}
