using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel;

/// <summary>The functions of the HUD that the shop needs.</summary>
public interface IHudService
{
    /// <summary>Shows the currency's total reduced by the given amount until the lens is finished.</summary>
    /// <param name="priority">Several lenses add up. The one with the highest priority decides on <paramref name="jumpTo"/>.</param>
    /// <param name="jumpTo">Whether the display changes at once, instead of counting to the new total.</param>
    IDestructibleLens RequestCurrencyDisplayLens(int priority, decimal subtractFromTotal, VirtualCurrencyDefinition fromCurrencyType, bool jumpTo);

    /// <summary>Shows the player that there isn't enough of the currency.</summary>
    void InsufficientCurrency(VirtualCurrencyDefinition currencyType);

    /// <summary>Keeps the HUD from leading to the shop until the lens is finished.</summary>
    IDestructibleLens RequestDisableHudNavigation();
}
