namespace Vell.Game.Shop;

public static class CurrencyDefinitionExtensions
{
    /// <summary>The currency named exactly like the definition; there must be one.</summary>
    public static CurrencyType ToCurrencyType(this VirtualCurrencyDefinition definition) => Enum.Parse<CurrencyType>(definition.Id);
}
