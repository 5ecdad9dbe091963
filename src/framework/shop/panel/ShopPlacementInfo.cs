using R3;

namespace Kestra.Vantrel;

/// <summary>Where an entry stands in the shop, and as what.</summary>
public sealed class ShopPlacementInfo
{
    public required ShopPurchasableButton.Factory ButtonFactory { get; init; }

    /// <summary>While true, a finger points at the entry.</summary>
    public Observable<bool>? ShowPointyFinger { get; init; }
    public string Id { get; init; } = "";

    /// <summary>The shop opens with the first highlighted entry in view.</summary>
    public bool IsHighlighted { get; set; }
    public required ShopTab ShopTab { get; init; }
    public ShopPlacementType ShopPlacementType { get; init; }
    public ShopBanner.Factory? BannerFactory { get; init; }
}

/// <summary>A section of the shop: the entries that name the same object stand together.</summary>
public sealed class ShopTab
{
    /// <summary>The lowest stands on top.</summary>
    public int Priority { get; init; }

    /// <summary>The shop opens with this section in view, if no entry is highlighted.</summary>
    public bool IsScrollTarget { get; set; }
    public TitleAndDescriptionConfig TitleAndDescription { get; init; }
    public required ShopPanelCategoryComp.Pool CategoryContainerPool { get; init; }

    /// <summary>Makes the rows for small entries.</summary>
    public required ShopMinorContentContainer.Factory MinorContentContainerFactory { get; init; }
}
