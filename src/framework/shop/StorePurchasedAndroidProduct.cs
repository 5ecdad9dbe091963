/*
 * Presents a finished purchase by forwarding the catalogue fields to the wrapped product on each
 * read, while the transaction identifier, the receipt and its signature are the values given to
 * the constructor.
 */
namespace Kestra.Vantrel.IAP;

/// <summary>A completed purchase with its receipt.</summary>
public sealed class StorePurchasedAndroidProduct(
    IPurchasableProduct product, string transactionIdentifier, string purchaseReceiptData, string purchaseReceiptSignature) : IPurchasedAndroidProduct
{
    public string Sku => product.Sku;
    public string LocalizedTitle => product.LocalizedTitle;
    public string LocalizedDescription => product.LocalizedDescription;
    public string LocalizedPriceAndCurrencyCode => product.LocalizedPriceAndCurrencyCode;
    public decimal LocalizedPrice => product.LocalizedPrice;
    public string ISOCurrencyCode => product.ISOCurrencyCode;
    public string TransactionIdentifier => transactionIdentifier;
    /// <summary>
    /// Constant, so neither the product nor the receipt has an influence on it.
    /// </summary>
    public int Quantity => 1;
    public string PurchaseReceiptData => purchaseReceiptData;
    public string PurchaseReceiptSignature => purchaseReceiptSignature;
}
