namespace Kestra.Vantrel.IAP;

/// <summary>A product that the player has paid for in the platform's store.</summary>
public interface IPurchasedProduct : IPurchasableProduct
{
    string TransactionIdentifier { get; }
    int Quantity { get; }
}

public interface IPurchasedAndroidProduct : IPurchasedProduct
{
    string PurchaseReceiptData { get; }
    string PurchaseReceiptSignature { get; }
}

public interface IPurchasediOSProduct : IPurchasedProduct
{
    string AppReceipt { get; }

    /// <summary>Null or empty when the store gave none.</summary>
    string? TransactionReceipt { get; }
}
