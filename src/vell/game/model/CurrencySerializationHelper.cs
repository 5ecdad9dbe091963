using System.Text.RegularExpressions;

namespace Vell.Game.Model;

/// <summary>Converts currencies to and from the names that the server uses, and adds them up.</summary>
public static partial class CurrencySerializationHelper
{
    static readonly Dictionary<string, CurrencyType> bySafeString = Enum.GetValues<CurrencyType>().ToDictionary(ConvertToSafeString);

    public static string ConvertToSafeString(CurrencyType curType) => ConvertToSafeString(curType.ToString());

    /// <summary>Leaves only letters from A to Z and digits.</summary>
    public static string ConvertToSafeString(string unsafeString) => UnsafeCharacters().Replace(unsafeString, "");

    public static bool TryConvertToEnumFromSafeString(string safeString, out CurrencyType curType) =>
        bySafeString.TryGetValue(safeString, out curType);

    /// <summary>Returns one sum for each currency, in order of first appearance, without those that are zero or negative.</summary>
    public static IEnumerable<Currency> Consolidate(IEnumerable<Currency> currencies) => currencies
        .GroupBy(currency => currency.Type)
        .Select(group => new Currency(group.Key, group.Sum(currency => currency.Amount)))
        .Where(sum => sum.Amount > 0);

    [GeneratedRegex("[^a-zA-Z0-9]")]
    private static partial Regex UnsafeCharacters();
}
