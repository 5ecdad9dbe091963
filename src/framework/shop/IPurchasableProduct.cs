namespace Kestra.Vantrel.IAP;

/// <summary>Something that the platform's store sells for real money, as it presents it in this player's country.</summary>
public interface IPurchasableProduct
{
    string Sku { get; }
    string LocalizedTitle { get; }
    string LocalizedDescription { get; }
    string LocalizedPriceAndCurrencyCode { get; }
    decimal LocalizedPrice { get; }
    string ISOCurrencyCode { get; }
}
