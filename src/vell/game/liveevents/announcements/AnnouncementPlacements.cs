using Vantrel.Online.Availability;
using Vell.Framework.Localization;
using Vell.Game.Shop;

namespace Vell.Game.LiveEvents;

/// <summary>A text of a banner. The banner's parts find their texts by placement id.</summary>
public sealed class AnnouncementTextPlacement
{
    public string PlacementId = "";
    public LocalizationPair LocalizationPair;
}

/// <summary>A text that shows the remaining time of a schedule.</summary>
public sealed class AnnouncementTextExpiryTime
{
    public const string ExpiryPlacementId = "expiryTimeOverride";

    public string PlacementId = ExpiryPlacementId;
    public AvailabilityScheduleRecipe? AvailabilitySchedule;
}

/// <summary>The price of an offer for real money.</summary>
public sealed class AnnouncementRealCurrencyPrice
{
    public VellRealCurrencyShopItem? RealCurrencyPurchaseScriptable;
}

/// <summary>The placements that show changing values: remaining times and prices.</summary>
public sealed class FancyAnnouncementPlacements
{
    public List<AnnouncementTextExpiryTime> ExpiryTimeTextPlacements = [];
    public List<AnnouncementRealCurrencyPrice> RealCurrencyPlacements = [];
}

public sealed class AnnouncementImagePlacement(string placementId, WeakAssetReference spriteReference, Color color)
{
    public string PlacementId = placementId;
    public WeakAssetReference SpriteReference = spriteReference;
    public Color color = color;

    public AnnouncementImagePlacement() : this("", new(), Color.White) { }
}

/// <summary>A reward to display, optionally with texts of its own.</summary>
public sealed class AnnouncementRewardPlacement
{
    public string PlacementId = "";
    public FixedRewardsScriptable? RewardsToVisualize;
    public RewardPlacementMode Mode;
    public LocalizationPair TitleTextLocOverride;
    public LocalizationPair DescriptionTextLocOverride;

    /// <summary>A random number by which all parts of a banner pick the same reward.</summary>
    internal int RandomNumber { get; } = Random.Shared.Next();
}

public enum RewardPlacementMode
{
    FirstReward,
    RandomReward,
}
