using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>A change in the amount of one currency. Negative amounts are removed from the player.</summary>
public class ProfileItemCurrency(CurrencyType currencyType = default, int deltaAmount = 0)
{
    public CurrencyType CurrencyType { get; set; } = currencyType;
    public int DeltaAmount { get; set; } = deltaAmount;

    public virtual bool IsValid => DeltaAmount != 0;

    /// <summary>Adds up the changes of one currency. Other kinds of items are ignored.</summary>
    public static int SumDeltas(IEnumerable<object> items, CurrencyType currencyType) =>
        items.OfType<ProfileItemCurrency>().Where(item => item.CurrencyType == currencyType).Sum(item => item.DeltaAmount);

    /// <summary>Returns false if a value is missing or unknown. The record must not be used then.</summary>
    public bool TryParseFromDataContainer(IDataContainer container)
    {
        if (!container.TryGetStringValue("currencyType", out string? name)
            || !container.TryGetIntValue("deltaAmount", out int amount)
            || !CurrencySerializationHelper.TryConvertToEnumFromSafeString(name, out var type)) return false;
        (CurrencyType, DeltaAmount) = (type, amount);
        return true;
    }

    public void WriteIntoDataContainer(IMutableDataContainer container)
    {
        container.SetValue("currencyType", CurrencySerializationHelper.ConvertToSafeString(CurrencyType));
        container.SetValue("deltaAmount", DeltaAmount);
    }
}
