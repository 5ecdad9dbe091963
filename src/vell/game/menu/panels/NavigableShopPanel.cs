using Vell.Game.Shop;

namespace Vell.Game.Menu;

/// <summary>The shop's tab.</summary>
public sealed class NavigableShopPanel : NavigablePanel
{
    [Inject] public ShopInformationService ShopController { get; set; } = null!;

    protected override void BeforeActivation(PanelActivationContext context)
    {
        // A player who comes from another scene may have asked there for a certain offer.
        if (AdditionalConfiguration?.TryResolve(out ShopEntranceConfiguration? entrance, optional: true) == true) ShopController.HighlightPurchase(entrance!);
        AdditionalConfiguration = null;
        base.BeforeActivation(context);
    }
}
