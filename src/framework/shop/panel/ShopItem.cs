using R3;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel;

/// <summary>An entry of the shop.</summary>
public sealed class ShopItem
{
    public required ShopPurchase PurchaseInfo { get; init; }
    public required ShopPlacementInfo PlacementInfo { get; init; }

    /// <summary>For the entry's button alone.</summary>
    public IVantrelWrapper? Extras { get; init; }

    /// <summary>Comes back to the controller when the entry is tapped.</summary>
    public IVantrelWrapper? OnClickedPayload { get; set; }
}

/// <summary>What the button of an entry shows.</summary>
/// <param name="ButtonIconFactory">Each new one takes the place of the icon before.</param>
/// <param name="ButtonLocalizedCost">Null: it shows no price.</param>
/// <param name="IsInteractable">Null: always.</param>
public readonly record struct ShopPurchase(
    Observable<IFactory<UIRect, IFinishableRectContent>>? ButtonIconFactory, TitleAndDescriptionConfig ButtonTitleAndDescription,
    Observable<string>? ButtonLocalizedCost, Observable<string>? BadgeText, Observable<bool>? IsInteractable);

public readonly record struct TitleAndDescriptionConfig(Observable<string>? LocalizedTitle, Observable<string>? LocalizedDescription);
