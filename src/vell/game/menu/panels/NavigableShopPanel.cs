using Vell.Game.Shop;

namespace Vell.Game.Menu;

/// <summary>The shop's tab.</summary>
public sealed class NavigableShopPanel : NavigablePanel
{
    [Inject] public ShopInformationService ShopController { get; set; } = null!;

    protected override void BeforeActivation(PanelActivationContext context)
    {
        // Who comes from the map has asked for something there.
        if (AdditionalConfiguration?.TryResolve(out ShopEntranceConfiguration? wanted, optional: true) == true) ShopController.HighlightPurchase(wanted!);
        AdditionalConfiguration = null;
        base.BeforeActivation(context);
    }
}
