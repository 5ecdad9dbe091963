/*
 * Forwards the shop's requests to the game's currency bar, converting each currency definition to
 * the game's own currency type on the way.
 */
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.Shop;

/// <summary>Lets the shop use the bar that shows the player's currencies.</summary>
public sealed class GRBHudService(GameHud hud) : IHudService
{
    /// <summary>
    /// Rounds a fraction up, because the bar takes whole amounts: 2.1 is passed on as 3.
    /// </summary>
    public IDestructibleLens RequestCurrencyDisplayLens(int priority, decimal subtractFromTotal, VirtualCurrencyDefinition fromCurrencyType, bool jumpTo) =>
        hud.RequestCurrencyDisplayLens(priority, (int)decimal.Ceiling(subtractFromTotal), fromCurrencyType.ToCurrencyType(), jumpTo);

    public void InsufficientCurrency(VirtualCurrencyDefinition currencyType) => hud.InsufficientCurrency(currencyType.ToCurrencyType());
    public IDestructibleLens RequestDisableHudNavigation() => hud.RequestLens(priority: 1, isVisible: true, IsInteractable: false);
}
