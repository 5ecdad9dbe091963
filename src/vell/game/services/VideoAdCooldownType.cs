namespace Vell.Game.Services;

/// <summary>The rewarded videos, each with its own cooldown.</summary>
public enum VideoAdCooldownType
{
    CoinRewardCooldown,

    /// <summary>For gems.</summary>
    SpaceBucksRewardCooldown,
    CrystalRewardCooldown,
    HomePanelRewardCooldown,
    DefeatRewardCooldown,
}
