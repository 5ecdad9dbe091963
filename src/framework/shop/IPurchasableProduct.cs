namespace Kestra.Vantrel.IAP;

/// <summary>A product that the platform's store sells for real money, with texts and price for the player's country.</summary>
public interface IPurchasableProduct
{
    string Sku { get; }
    string LocalizedTitle { get; }
    string LocalizedDescription { get; }
    string LocalizedPriceAndCurrencyCode { get; }
    decimal LocalizedPrice { get; }
    string ISOCurrencyCode { get; }
}
