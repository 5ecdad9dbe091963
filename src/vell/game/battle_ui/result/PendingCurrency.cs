using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>An earned currency that isn't collected yet: the player owns it, but the displayed total leaves it out.</summary>
sealed class PendingCurrency(GameHud gameHud, CurrencyType type, int amount)
{
    IDestructibleLens currencyLens = gameHud.RequestCurrencyDisplayLens(priority: 1, subtractFromTotal: amount, type, jumpTo: true);

    public CurrencyType Type => type;
    public int Amount { get; private set; } = amount;

    /// <summary>
    /// Changes the amount that the displayed total leaves out. From now on, the total counts up or down to a new value instead of jumping there.
    /// </summary>
    public void Hold(int amount)
    {
        // Stops the displayed total until the new lens has replaced the old one.
        using var freezeLens = gameHud.RequestCurrencyFreezeLens(type);
        currencyLens.Finish();
        currencyLens = gameHud.RequestCurrencyDisplayLens(priority: 2, subtractFromTotal: amount, type, jumpTo: false);
        Amount = amount;
    }
}
