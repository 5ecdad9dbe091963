using System.Globalization;

namespace Kestra.Vantrel.IAP;

/// <summary>A product as the store presents it, in dollars.</summary>
public class StorePurchasableProduct(string sku, string localizedTitle, string localizedDescription, decimal localizedPrice) : IPurchasableProduct
{
    public string Sku => sku;
    public string LocalizedTitle => localizedTitle;
    public string LocalizedDescription => localizedDescription;
    public string LocalizedPriceAndCurrencyCode { get; } = "$" + localizedPrice.ToString("0.00", CultureInfo.InvariantCulture);
    public decimal LocalizedPrice => localizedPrice;
    public string ISOCurrencyCode => "USD";
}
