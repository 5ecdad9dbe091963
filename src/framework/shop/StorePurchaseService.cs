/*
 * Connects to the store at the start, offers its products and delivers what was paid for.
 * InitializeStore fills the product table, which purchases and product information depend on. New
 * purchases and the unconfirmed ones that the store reports both end in Deliver, which grants the
 * product, then confirms it, then notifies the processors. Results travel through promises, so
 * callers learn of a failure by rejection.
 */
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.IAP;

/// <summary>
/// Sells products through the platform's store. A purchase is confirmed only after the player has received the product, so that it isn't lost if
/// the game ends in between.
/// </summary>
public sealed class StorePurchaseService : Component, IPurchaseService, IPurchaseInformationService, IRestorePurchasesService
{
    /// <summary>The number of attempts, including the first.</summary>
    const int kNumInitRetries = 3;

    [Inject] readonly ILocalPurchaseInfoMap purchaseSchemeMap = null!;
    [Inject] readonly IPurchaseCompensator purchaseCompensator = null!;
    [Inject] readonly IStoreModule store = null!;
    [Inject] readonly List<IPurchaseCompleteProcessor> purchaseCompleteProcessors = [];

    /// <summary>
    /// The store's products by SKU. Null until an initialization succeeds, and never reset after
    /// that, so it also tells whether the store is ready.
    /// </summary>
    Dictionary<string, IPurchasableProduct>? products;
    /// <summary>
    /// Shared by all callers that ask while an initialization is running, so that the store is
    /// started once. Null at other times.
    /// </summary>
    Deferred? pendingInitialization;

    public bool IsInitialized => products != null;

    /// <summary>Whether a purchase is in progress, from the player's request until the product is delivered or the purchase fails.</summary>
    public bool IsPurchasing { get; private set; }

    /// <summary>
    /// Connects to the store, or returns the promise of an attempt in progress. Rejected with an <see cref="InitializationFailedException"/>.
    /// </summary>
    public IPromise InitializeStore()
    {
        if (IsInitialized) return new Deferred().Resolve();
        // A failed initialization leaves both fields null, so a later call starts over with the
        // full number of attempts.
        if (pendingInitialization != null) return pendingInitialization;
        // The local variable is needed because the callback clears the field, which can happen
        // before AttemptInit returns if the store answers at once.
        var initialization = pendingInitialization = new();
        initialization.Always(() => pendingInitialization = null);
        AttemptInit(initialization, kNumInitRetries);
        return initialization;
    }

    public IPromise TryPurchaseWithSku(string sku)
    {
        // A purchase doesn't start the initialization itself, unlike a request for product
        // information.
        if (products == null)
        {
            World.Log.Warning($"IAP: Cannot purchase '{sku}'. Not initialized.");
            return new Deferred().Reject(new PurchaseServiceNotInitializedException());
        }
        if (IsPurchasing) return new Deferred().Reject(new PurchaseAlreadyInProgressException());
        if (!products.TryGetValue(sku, out var product))
        {
            World.Log.Warning($"IAP: Could not find purchase for sku '{sku}', or is not available for purchase.");
            return new Deferred().Reject(new PurchaseProductNotAvailableException());
        }
        World.Log.Write($"IAP: Purchasing product asychronously: '{sku}'");
        // Set before the store is called, so that a second request during the payment is turned
        // away. It is cleared on success and on failure alike; otherwise no further purchase would
        // be possible.
        IsPurchasing = true;
        // Deliver is part of the chain, so the returned promise settles only after the delivery,
        // and a failed delivery is reported like a failed payment.
        return store.InitiatePurchase(product).Then(Deliver)
            .Fail(error => World.Log.Warning(
                $"IAP: Purchase failed; Product: '{sku}', PurchaseFailureReason: {(error is PurchaseFailedException failure ? failure.FailedReason : error?.Message)}"))
            .Always(() => IsPurchasing = false);
    }

    public IPromise<IReadOnlyList<IPurchasableProduct>> InfoForSkus(IEnumerable<string> skus)
    {
        var info = new Deferred<IReadOnlyList<IPurchasableProduct>>();
        // Starts or joins an initialization if needed. FindForInfo gives null for an unknown SKU
        // and OfType drops it: for A, B, C with B unknown, the result is A, C. Whatever the reason
        // for a failed start, the caller gets the same exception.
        InitializeStore()
            .Done(() => info.Resolve([.. skus.Select(FindForInfo).OfType<IPurchasableProduct>()]))
            .Fail(_ =>
            {
                World.Log.Warning("IAP: Cannot retrieve info for skus. Not initialized.");
                info.Reject(new PurchaseServiceNotInitializedException());
            });
        return info;
    }

    /// <summary>Always rejected, because this kind of store reports undelivered purchases by itself.</summary>
    public IPromise<IReadOnlyList<string>> TryRestorePurchases()
    {
        var restoration = new Deferred<IReadOnlyList<string>>();
        // A running initialization is reported with the same exception as a running purchase.
        if (IsPurchasing || pendingInitialization != null) return restoration.Reject(new PurchaseAlreadyInProgressException());
        if (!IsInitialized)
        {
            World.Log.Warning("IAP: Cannot restore purchases. Not initialized.");
            return restoration.Reject(new PurchaseServiceNotInitializedException());
        }
        World.Log.Warning("IAP: Restoring purchases not supported on this platform. Current = " + PlatformSettings.Current.platform);
        return restoration.Reject(new RestorePurchasesNotSupportedException());
    }

    /// <summary>
    /// The promise can be ignored, because AttemptInit logs failures and a later call to
    /// InitializeStore tries again.
    /// </summary>
    protected override void Start() => InitializeStore();

    IPurchasableProduct? FindForInfo(string sku)
    {
        // Called only after the initialization has resolved, so the table isn't null here.
        if (products!.TryGetValue(sku, out var product)) return product;
        World.Log.Warning($"IAP: No product found for sku: {sku}. Ignoring request for info.");
        return null;
    }

    /// <summary>
    /// Calls itself after a failure and passes on the same promise, so callers see only the final
    /// outcome. The number of attempts left includes the current one: with 3, the calls get 3, 2
    /// and 1, and a failure at 1 rejects the promise.
    /// </summary>
    void AttemptInit(Deferred initialization, int attemptsLeft)
    {
        World.Log.Write("IAP: Retrieving products from purchase map...");
        var localInfos = purchaseSchemeMap.AllAvailableLocalPurchaseInfos;
        foreach (var info in localInfos) World.Log.Write("IAP: Adding product for purchase: " + info.Sku);
        World.Log.Write("IAP: Initializing store service...");
        store.Initialize(localInfos)
            .Done(contents =>
            {
                World.Log.Write("IAP: Successfully initialized IAP store.");
                // Must be set before the promise is resolved, because the waiting callbacks read
                // it. The SKUs must be unique, since ToDictionary throws on a duplicate.
                products = contents.Products.ToDictionary(product => product.Sku);
                initialization.Resolve();
                // These deliveries run without a request from the player, so they don't touch
                // IsPurchasing and nobody waits for their promises. One that fails stays
                // unconfirmed.
                foreach (var purchase in contents.Unconfirmed) Deliver(purchase);
            })
            .Fail(error =>
            {
                World.Log.Warning($"IAP: Failed to initialize IAP store: {error?.Message}");
                // A repeated attempt is skipped for these two reasons, and the caller gets the
                // store's own error. Other failures, including unknown ones, are retried.
                if (error is InitializationFailedException { Reason: InitFailureReason.PurchasingDisabled or InitFailureReason.UnknownApp }) initialization.Reject(error);
                else if (attemptsLeft > 1)
                {
                    World.Log.Warning("IAP: Attempting initialization retry...");
                    AttemptInit(initialization, attemptsLeft - 1);
                }
                else initialization.Reject(new InitializationFailedException(InitFailureReason.RetriesFailed));
            });
    }

    /// <summary>
    /// Grants a paid product and confirms it to the store. The promise is rejected if nothing was
    /// granted.
    /// </summary>
    IPromise Deliver(IPurchasedProduct product)
    {
        var localInfo = purchaseSchemeMap.GetLocalPurchaseInfoForSku(product.Sku);
        World.Log.Write($"IAP: Processing purchase: {product.Sku} ({localInfo?.Durability.ToString() ?? "unknown type"})...");
        // Used only for the log. A null receipt doesn't match the pattern, so it counts as
        // missing, like an empty one.
        bool hasReceipt = product is IPurchasedAndroidProduct { PurchaseReceiptData.Length: > 0 } or IPurchasediOSProduct { AppReceipt.Length: > 0 };
        World.Log.Write($"IAP: Transaction ID: {product.TransactionIdentifier}; Has receipt: {(hasReceipt ? "true" : "false")}");
        if (localInfo == null) World.Log.Error("IAP: No purchase scheme found for sku. Will grant 'default' compensation.");
        World.Log.Write("IAP: Compensating for purchase: " + product.Sku);
        // For a SKU that the game doesn't know, the default product is passed with the flag set.
        // It can still be null if the game sells nothing.
        return purchaseCompensator
            .CompensateForPurchase(product, localInfo ?? purchaseSchemeMap.GetDefaultPurchaseInfo(), isDefaultCompensation: localInfo == null)
            .Done(result => World.Log.Write($"IAP: Compensation result for '{product.Sku}: {result}"))
            .Fail(_ => World.Log.Error($"IAP: Compensation FAILED for '{product.Sku}', failing purchase..."))
            // An error during the delivery counts as a product that wasn't granted.
            .ThenResolveWith(static result => result != PurchaseCompensationResult.FailedToGrantCompensation, failFilter: static _ => false)
            .Then(isGranted =>
            {
                // Returning before the confirmation keeps the purchase open, so that the store
                // reports it again. A granted default compensation counts as granted and is
                // confirmed.
                if (!isGranted) return new Deferred().Reject(new PurchaseFailedException(product.Sku, PurchaseFailedReason.CompensationFailed));
                World.Log.Write($"IAP: Notifying the store that the purchase is complete: {product.Sku}");
                // Confirmed before the processors run, so that an exception in one of them can't
                // leave a delivered purchase open and have it delivered twice.
                store.ConfirmPendingPurchase(product);
                foreach (var processor in purchaseCompleteProcessors) processor.ProcessPurchase(product);
                return new Deferred().Resolve();
            });
    }
}
