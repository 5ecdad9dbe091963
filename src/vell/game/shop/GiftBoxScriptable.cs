/*
 * Pairs a gift's ids and claim mode with rewards that are exposed publicly only through an
 * interface.
 */
namespace Vell.Game.Shop;

/// <summary>A gift that comes with live content.</summary>
[LiveContent]
public sealed class GiftBoxScriptable : Asset
{
    [Authored] public string GiftID { get; init; } = "";
    [Authored] internal FixedRewardsScriptable _fixedRewards = null!;
    [Authored] public string CustomBannerID { get; init; } = "";
    [Authored] public GiftBoxClaimMode ClaimMode { get; init; }

    public IFixedRewards FixedRewards => _fixedRewards;
}

public enum GiftBoxClaimMode
{
    /// <summary>
    /// Also the value when no claim mode is authored.
    /// </summary>
    Once,
    OnceDaily,
}
