namespace Kestra.Vantrel.IAP;

public enum PurchaseFailedReason
{
    PurchasingUnavailable = 0,
    ExistingPurchasePending = 1,
    ProductUnavailable = 2,
    SignatureInvalid = 3,
    UserCancelled = 4,
    PaymentDeclined = 5,

    /// <summary>It is paid for, but the player doesn't have it yet: the store hands it in again.</summary>
    CompensationFailed = 6,
    Unknown = 7,
}

public sealed class PurchaseFailedException(string sku, PurchaseFailedReason failedReason) : Exception
{
    public string Sku => sku;
    public PurchaseFailedReason FailedReason => failedReason;
}

/// <summary>The store does one thing at a time.</summary>
public sealed class PurchaseAlreadyInProgressException : Exception;

public sealed class PurchaseServiceNotInitializedException : Exception;

public sealed class PurchaseProductNotAvailableException : Exception;

public sealed class RestorePurchasesNotSupportedException : Exception;

public sealed class RestorePurchasesFailedException : Exception;
