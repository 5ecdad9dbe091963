namespace Vell.Game.Shop;

public static class CurrencyDefinitionExtensions
{
    /// <summary>Returns the currency whose name is the definition's id. Throws an exception if there is none.</summary>
    public static CurrencyType ToCurrencyType(this VirtualCurrencyDefinition definition) => Enum.Parse<CurrencyType>(definition.Id);
}
