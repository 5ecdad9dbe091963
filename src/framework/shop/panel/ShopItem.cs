using R3;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel;

/// <summary>An entry of the shop.</summary>
public sealed class ShopItem
{
    /// <summary>The content of the entry's button.</summary>
    public required ShopPurchase PurchaseInfo { get; init; }
    public required ShopPlacementInfo PlacementInfo { get; init; }

    /// <summary>Additional data for the entry's button.</summary>
    public IVantrelWrapper? Extras { get; init; }

    /// <summary>Passed back to the controller when the entry is clicked.</summary>
    public IVantrelWrapper? OnClickedPayload { get; set; }
}

/// <summary>The content of an entry's button.</summary>
/// <param name="ButtonIconFactory">Emits a factory for the icon. Each new icon replaces the previous one.</param>
/// <param name="ButtonLocalizedCost">Null for no price.</param>
/// <param name="IsInteractable">Null if the button can always be clicked.</param>
public readonly record struct ShopPurchase(
    Observable<IFactory<UIRect, IFinishableRectContent>>? ButtonIconFactory, TitleAndDescriptionConfig ButtonTitleAndDescription,
    Observable<string>? ButtonLocalizedCost, Observable<string>? BadgeText, Observable<bool>? IsInteractable);

public readonly record struct TitleAndDescriptionConfig(Observable<string>? LocalizedTitle, Observable<string>? LocalizedDescription);
