/*
 * Reports a purchase to the server as an entry in the request's iaps list. Each public constructor
 * takes one store's product type, chains to the private constructor for the shared values, and
 * then puts that store's proof of purchase into ReceiptContainer, which SerializeIntoRootContainer
 * nests in the entry.
 */
using Kestra.Vantrel.IAP;
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>A purchase with real money, with the store's receipt.</summary>
public sealed class ProfileRequestItemInAppPurchase : IGameProfileModRequestItem
{
    /// <summary>
    /// The transaction's own receipt is preferred, and the app receipt is used only if that one is
    /// null or empty. The cast selects the private constructor; without it, the call would resolve
    /// to this constructor again.
    /// </summary>
    public ProfileRequestItemInAppPurchase(IPurchasediOSProduct purchase, decimal estimatedPriceUSD)
        : this((IPurchasedProduct)purchase, estimatedPriceUSD) => ReceiptContainer.SetValue(
            "receipt-data", string.IsNullOrEmpty(purchase.TransactionReceipt) ? purchase.AppReceipt : purchase.TransactionReceipt);

    public ProfileRequestItemInAppPurchase(IPurchasedAndroidProduct purchase, decimal estimatedPriceUSD)
        : this((IPurchasedProduct)purchase, estimatedPriceUSD)
    {
        ReceiptContainer.SetValue("receipt-data", purchase.PurchaseReceiptData);
        ReceiptContainer.SetValue("receipt-signature", purchase.PurchaseReceiptSignature);
    }

    ProfileRequestItemInAppPurchase(IPurchasedProduct purchase, decimal estimatedPriceUSD)
    {
        (TransactionID, SKU) = (purchase.TransactionIdentifier, purchase.Sku);
        (PriceLocalCurrency, LocalizedCurrencyCode) = (purchase.LocalizedPrice, purchase.ISOCurrencyCode);
        EstimatedPriceUSD = estimatedPriceUSD;
    }

    public string TransactionID { get; }
    public string SKU { get; }
    public decimal PriceLocalCurrency { get; }
    public string LocalizedCurrencyCode { get; }
    public decimal EstimatedPriceUSD { get; }
    public IMutableDataContainer ReceiptContainer { get; } = new MutableDataContainer();

    public bool IsValid => !string.IsNullOrEmpty(SKU) && !string.IsNullOrEmpty(LocalizedCurrencyCode);

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer)
    {
        var entry = ProfileRequestItemHelper.CreateNewContainerInObjList("iaps", rootContainer);
        entry.SetValue("transactionID", TransactionID);
        entry.SetValue("sku", SKU);
        // Prices are kept as decimal but written as float, which holds about seven significant
        // digits.
        entry.SetValue("priceLocal", (float)PriceLocalCurrency);
        entry.SetValue("currencyCode", LocalizedCurrencyCode);
        entry.SetValue("priceUSD", (float)EstimatedPriceUSD);
        entry.SetValue("receipt", ReceiptContainer);
    }
}
