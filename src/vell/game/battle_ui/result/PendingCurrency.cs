using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>An earned currency: the player owns it, but the total on the screen leaves it out until it has been collected.</summary>
sealed class PendingCurrency(GameHud gameHud, CurrencyType type, int amount)
{
    IDestructibleLens currencyLens = gameHud.RequestCurrencyDisplayLens(1, amount, type, jumpTo: true);

    public CurrencyType Type => type;
    public int Amount { get; private set; } = amount;

    /// <summary>Leaves out another amount; the total runs to where it then stands, and to wherever it goes from now on.</summary>
    public void Hold(int amount)
    {
        using var still = gameHud.RequestCurrencyFreezeLens(type);
        currencyLens.Finish();
        currencyLens = gameHud.RequestCurrencyDisplayLens(2, amount, type, jumpTo: false);
        Amount = amount;
    }
}
