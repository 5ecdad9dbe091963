namespace Vell.Game.Model;

public delegate void WalletChangedDelegate();

/// <summary>The player's amount of each currency, as the server last reported it.</summary>
public sealed class Wallet
{
    readonly Dictionary<CurrencyType, int> _dictAmounts = [];

    /// <summary>Raised when an amount is set, even if it stays the same.</summary>
    public event WalletChangedDelegate WalletChanged = () => { };

    public int GetCurrency(CurrencyType type) => _dictAmounts.GetValueOrDefault(type);

    public void SetCurrency(CurrencyType type, int amount)
    {
        _dictAmounts[type] = amount;
        WalletChanged();
    }
}
