namespace Vell.Game.Model;

public delegate void WalletChangedDelegate();

/// <summary>What the player has of each currency, as the server last said.</summary>
public sealed class Wallet
{
    readonly Dictionary<CurrencyType, int> _dictAmounts = [];

    /// <summary>An amount was set, maybe to what it was already.</summary>
    public event WalletChangedDelegate WalletChanged = () => { };

    public int GetCurrency(CurrencyType type) => _dictAmounts.GetValueOrDefault(type);

    public void SetCurrency(CurrencyType type, int amount)
    {
        _dictAmounts[type] = amount;
        WalletChanged();
    }
}
