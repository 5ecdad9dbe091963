using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>An earned currency that isn't collected yet: the player owns it, but the displayed total leaves it out.</summary>
sealed class PendingCurrency(GameHud gameHud, CurrencyType type, int amount)
{
    IDestructibleLens currencyLens = gameHud.RequestCurrencyDisplayLens(1, amount, type, jumpTo: true);

    public CurrencyType Type => type;
    public int Amount { get; private set; } = amount;

    /// <summary>
    /// Changes the amount that the displayed total leaves out. The total runs to its new value, and from now on to every later one.
    /// </summary>
    public void Hold(int amount)
    {
        using var freezeLens = gameHud.RequestCurrencyFreezeLens(type);
        currencyLens.Finish();
        currencyLens = gameHud.RequestCurrencyDisplayLens(2, amount, type, jumpTo: false);
        Amount = amount;
    }
}
