using System.Globalization;

namespace Kestra.Vantrel.IAP;

/// <summary>A product as the store presents it, in dollars.</summary>
public class StorePurchasableProduct(string sku, string localizedTitle, string localizedDescription, decimal localizedPrice) : IPurchasableProduct
{
    public string Sku => sku;

    /// <summary>Stores write the game's name in brackets behind it, which is left out.</summary>
    public string LocalizedTitle { get; } = localizedTitle.LastIndexOf('(') is >= 3 and var bracket ? localizedTitle[..(bracket - 1)] : localizedTitle;
    public string LocalizedDescription => localizedDescription;
    public string LocalizedPriceAndCurrencyCode { get; } = "$" + localizedPrice.ToString("0.00", CultureInfo.InvariantCulture);
    public decimal LocalizedPrice => localizedPrice;
    public string ISOCurrencyCode => "USD";
}
