using R3;

namespace Kestra.Vantrel;

/// <summary>The position and appearance of an entry in the shop.</summary>
public sealed class ShopPlacementInfo
{
    public required ShopPurchasableButton.Factory ButtonFactory { get; init; }

    /// <summary>While true, a finger points at the entry.</summary>
    public Observable<bool>? ShowPointyFinger { get; init; }
    public string Id { get; init; } = "";

    /// <summary>The shop scrolls to the first highlighted entry when it opens.</summary>
    public bool IsHighlighted { get; set; }
    public required ShopTab ShopTab { get; init; }
    public ShopPlacementType ShopPlacementType { get; init; }
    public ShopBanner.Factory? BannerFactory { get; init; }
}

/// <summary>A section of the shop. It contains all entries that refer to the same instance.</summary>
public sealed class ShopTab
{
    /// <summary>Sections with a lower value come first.</summary>
    public int Priority { get; init; }

    /// <summary>Whether the shop scrolls to this section when it opens and no entry is highlighted.</summary>
    public bool IsScrollTarget { get; set; }
    public TitleAndDescriptionConfig TitleAndDescription { get; init; }
    public required ShopPanelCategoryComp.Pool CategoryContainerPool { get; init; }

    /// <summary>Makes the rows for small entries.</summary>
    public required ShopMinorContentContainer.Factory MinorContentContainerFactory { get; init; }
}
