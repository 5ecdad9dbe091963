using System.Globalization;

namespace Kestra.Vantrel.IAP;

/// <summary>A product with the texts and price of the store, in US dollars.</summary>
public class StorePurchasableProduct(string sku, string localizedTitle, string localizedDescription, decimal localizedPrice) : IPurchasableProduct
{
    public string Sku => sku;

    /// <summary>The title without the game's name, which stores append after a space in brackets. At least two characters remain.</summary>
    public string LocalizedTitle { get; } = localizedTitle.LastIndexOf('(') is >= 3 and var bracket ? localizedTitle[..(bracket - 1)] : localizedTitle;
    public string LocalizedDescription => localizedDescription;
    public string LocalizedPriceAndCurrencyCode { get; } = "$" + localizedPrice.ToString("0.00", CultureInfo.InvariantCulture);
    public decimal LocalizedPrice => localizedPrice;
    public string ISOCurrencyCode => "USD";
}
