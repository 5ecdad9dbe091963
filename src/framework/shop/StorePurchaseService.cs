using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.IAP;

/// <summary>
/// Buys from the platform's store. Whatever was paid for is confirmed only when the player has it, so that nothing is lost when the game
/// ends in between.
/// </summary>
public sealed class StorePurchaseService : Component, IPurchaseService, IPurchaseInformationService, IRestorePurchasesService
{
    const int kNumInitRetries = 3;

    [Inject] readonly ILocalPurchaseInfoMap purchaseSchemeMap = null!;
    [Inject] readonly IPurchaseCompensator purchaseCompensator = null!;
    [Inject] readonly IStoreModule store = null!;
    [Inject] readonly List<IPurchaseCompleteProcessor> purchaseCompleteProcessors = [];

    Dictionary<string, IPurchasableProduct>? products;
    Deferred? pendingInitialization;

    public bool IsInitialized => products != null;

    /// <summary>From the player's wish until they have what they paid for, or don't want it any more.</summary>
    public bool IsPurchasing { get; private set; }

    /// <summary>Joins an attempt that is under way. Rejected with an <see cref="InitializationFailedException"/>.</summary>
    public IPromise InitializeStore()
    {
        if (IsInitialized) return new Deferred().Resolve();
        if (pendingInitialization != null) return pendingInitialization;
        var initialization = pendingInitialization = new();
        initialization.Always(() => pendingInitialization = null);
        AttemptInit(initialization, kNumInitRetries);
        return initialization;
    }

    public IPromise TryPurchaseWithSku(string sku)
    {
        if (products == null)
        {
            Snitch.LogWarning($"IAP: Cannot purchase '{sku}'. Not initialized.");
            return new Deferred().Reject(new PurchaseServiceNotInitializedException());
        }
        if (IsPurchasing) return new Deferred().Reject(new PurchaseAlreadyInProgressException());
        if (!products.TryGetValue(sku, out var product))
        {
            Snitch.LogWarning($"IAP: Could not find purchase for sku '{sku}', or is not available for purchase.");
            return new Deferred().Reject(new PurchaseProductNotAvailableException());
        }
        IsPurchasing = true;
        return store.InitiatePurchase(product).Then(Deliver)
            .Fail(error => Snitch.LogWarning($"IAP: Purchase failed: {error?.Message}"))
            .Always(() => IsPurchasing = false);
    }

    public IPromise<IReadOnlyList<IPurchasableProduct>> InfoForSkus(IEnumerable<string> skus)
    {
        var info = new Deferred<IReadOnlyList<IPurchasableProduct>>();
        InitializeStore()
            .Done(() => info.Resolve([.. skus.Select(FindForInfo).OfType<IPurchasableProduct>()]))
            .Fail(_ => info.Reject(new PurchaseServiceNotInitializedException()));
        return info;
    }

    /// <summary>Stores of this kind hand in by themselves what is still to be delivered.</summary>
    public IPromise<IReadOnlyList<string>> TryRestorePurchases() => new Deferred<IReadOnlyList<string>>().Reject(
        IsPurchasing || pendingInitialization != null ? new PurchaseAlreadyInProgressException()
        : IsInitialized ? new RestorePurchasesNotSupportedException() : new PurchaseServiceNotInitializedException());

    protected override void Start() => InitializeStore();

    IPurchasableProduct? FindForInfo(string sku)
    {
        if (products!.TryGetValue(sku, out var product)) return product;
        Snitch.LogWarning($"IAP: No product found for sku: {sku}. Ignoring request for info.");
        return null;
    }

    void AttemptInit(Deferred initialization, int attempts) => store.Initialize(purchaseSchemeMap.AllAvailableLocalPurchaseInfos)
        .Done(contents =>
        {
            products = contents.Products.ToDictionary(product => product.Sku);
            initialization.Resolve();
            foreach (var purchase in contents.Unconfirmed) Deliver(purchase);
        })
        .Fail(error =>
        {
            Snitch.LogWarning($"IAP: Failed to initialize IAP store: {error?.Message}");
            if (error is InitializationFailedException { Reason: InitFailureReason.PurchasingDisabled or InitFailureReason.UnknownApp }) initialization.Reject(error);
            else if (attempts > 1) AttemptInit(initialization, attempts - 1);
            else initialization.Reject(new InitializationFailedException(InitFailureReason.RetriesFailed));
        });

    IPromise Deliver(IPurchasedProduct product)
    {
        var known = purchaseSchemeMap.GetLocalPurchaseInfoForSku(product.Sku);
        if (known == null) Snitch.LogError("IAP: No purchase scheme found for sku. Will grant 'default' compensation.");
        return purchaseCompensator
            .CompensateForPurchase(product, known ?? purchaseSchemeMap.GetDefaultPurchaseInfo(), isDefaultCompensation: known == null)
            .ThenResolveWith(static result => result != PurchaseCompensationResult.FailedToGrantCompensation, static _ => false)
            .Then(isGranted =>
            {
                if (!isGranted) return new Deferred().Reject(new PurchaseFailedException(product.Sku, PurchaseFailedReason.CompensationFailed));
                store.ConfirmPendingPurchase(product);
                foreach (var processor in purchaseCompleteProcessors) processor.ProcessPurchase(product);
                return new Deferred().Resolve();
            });
    }
}
