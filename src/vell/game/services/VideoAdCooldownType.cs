namespace Vell.Game.Services;

/// <summary>The rewarded videos that each have a pause of their own.</summary>
public enum VideoAdCooldownType
{
    CoinRewardCooldown,
    SpaceBucksRewardCooldown,
    CrystalRewardCooldown,
    HomePanelRewardCooldown,
    DefeatRewardCooldown,
}
