using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.IAP;

public enum PurchaseFailedReason
{
    PurchasingUnavailable = 0,

    /// <summary>The payment is still pending. The product will be delivered later.</summary>
    ExistingPurchasePending = 1,
    ProductUnavailable = 2,
    SignatureInvalid = 3,
    UserCancelled = 4,
    PaymentDeclined = 5,

    /// <summary>The product is paid for but couldn't be delivered. The store reports the purchase again.</summary>
    CompensationFailed = 6,
    Unknown = 7,
}

public sealed class PurchaseFailedException(string sku, PurchaseFailedReason failedReason) : Exception($"The purchase of '{sku}' failed: {failedReason}")
{
    public string Sku => sku;
    public PurchaseFailedReason FailedReason => failedReason;
}

/// <summary>The store handles only one purchase at a time.</summary>
public sealed class PurchaseAlreadyInProgressException : Exception;

public sealed class PurchaseServiceNotInitializedException : Exception;

public sealed class PurchaseProductNotAvailableException : Exception;

/// <summary>The platform's store restores purchases only by itself.</summary>
public sealed class RestorePurchasesNotSupportedException : Exception;

/// <summary>Not used by the game.</summary>
public sealed class RestorePurchasesFailedException : Exception;

// Not used by the game: the next four exceptions are meant for purchase services other than those in this folder.

public sealed class UnknownPurchaseSKUException(string sku) : Exception($"Unknown product '{sku}'")
{
    public string Sku => sku;
}

/// <summary>The product is paid for, but the game defines nothing to give for it.</summary>
public sealed class NoCompensationForPurchaseExcaption(string sku) : Exception($"The game defines no content for the product '{sku}'")
{
    public string Sku => sku;
}

public sealed class PurchaseCancelledException() : ServiceException("Purchase cancelled", alertUser: false);

public sealed class NoInternetException(bool alertUser) : ServiceException("Internet unavailable", alertUser);

public enum InitFailureReason
{
    PurchasingDisabled = 0,
    NoProductsAvailable = 1,
    UnknownApp = 2,
    RetriesFailed = 3,
}

public sealed class InitializationFailedException(InitFailureReason reason) : Exception($"Can't start the store: {reason}")
{
    public InitFailureReason Reason => reason;
}
