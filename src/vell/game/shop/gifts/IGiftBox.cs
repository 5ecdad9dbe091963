namespace Vell.Game.Shop;

/// <summary>A gift in the inbox.</summary>
public interface IGiftBox
{
    string GiftID { get; }
    IFixedRewards FixedRewards { get; }

    /// <summary>May be empty.</summary>
    string? CustomBannerID { get; }
    GiftBoxClaimMode ClaimMode { get; }

    /// <summary>In UTC; null if the gift doesn't expire.</summary>
    ExpiryTime? Expiry { get; }
    bool HasExpiry => Expiry != null;
}

/// <summary>A gift that came with live content.</summary>
public sealed class ScheduledGiftBox(GiftBoxScriptable scriptable, ExpiryTime? expiry) : IGiftBox
{
    public string GiftID => scriptable.GiftID;
    public IFixedRewards FixedRewards => scriptable.FixedRewards;
    public string? CustomBannerID => scriptable.CustomBannerID;
    public GiftBoxClaimMode ClaimMode => scriptable.ClaimMode;
    public ExpiryTime? Expiry => expiry;
}

public sealed class BirthdayGiftBox(string giftID, IFixedRewards fixedRewards, ExpiryTime expiry) : IGiftBox
{
    public string GiftID => giftID;
    public IFixedRewards FixedRewards => fixedRewards;
    public string CustomBannerID => "BirthdayBanner";
    public GiftBoxClaimMode ClaimMode => GiftBoxClaimMode.Once;
    public ExpiryTime Expiry => expiry;
}
