using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel;

/// <summary>What the shop needs of the player's currencies on the screen.</summary>
public interface IHudService
{
    /// <summary>Shows so much less of a currency until the lens is finished.</summary>
    IDestructibleLens RequestCurrencyDisplayLens(int priority, decimal subtractFromTotal, VirtualCurrencyDefinition fromCurrencyType, bool jumpTo);

    /// <summary>Tells the player that there is too little of it.</summary>
    void InsufficientCurrency(VirtualCurrencyDefinition currencyType);

    /// <summary>The way to the shop is closed until the lens is finished.</summary>
    IDestructibleLens RequestDisableHudNavigation();
}
