/*
 * Pairs a currency type with a changeable amount.
 */
namespace Vell.Game.Model;

/// <summary>
/// ModelInstaller uses the names as ids and the numeric values as priorities, so renaming or
/// reordering members changes both.
/// </summary>
public enum CurrencyType
{
    /// <summary>Coins.</summary>
    BasicCurrency,

    /// <summary>Gems.</summary>
    PremiumCurrency,
}

/// <summary>An amount of one currency.</summary>
public class Currency(CurrencyType type, int amount)
{
    public CurrencyType Type = type;
    public int Amount = amount;

    public Currency() : this(CurrencyType.BasicCurrency, amount: 0) { }

    public virtual Currency Clone() => new(Type, Amount);
}
