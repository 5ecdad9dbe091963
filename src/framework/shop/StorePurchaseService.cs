using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.IAP;

/// <summary>
/// Buys from the platform's store. Whatever was paid for is confirmed only when the player has it, so that nothing is lost when the game
/// ends in between.
/// </summary>
public sealed class StorePurchaseService : Component, IPurchaseService, IPurchaseInformationService
{
    [Inject] readonly ILocalPurchaseInfoMap purchaseSchemeMap = null!;
    [Inject] readonly IPurchaseCompensator purchaseCompensator = null!;
    [Inject] readonly IStoreModule store = null!;

    Dictionary<string, IPurchasableProduct>? products;
    Deferred? pendingInitialization;
    bool isPurchasing;

    public bool IsInitialized => products != null;

    /// <summary>Joins an attempt that is under way.</summary>
    public IPromise InitializeStore()
    {
        if (IsInitialized) return new Deferred().Resolve();
        if (pendingInitialization != null) return pendingInitialization;
        var initialization = pendingInitialization = new();
        store.Initialize(purchaseSchemeMap.AllAvailableLocalPurchaseInfos)
            .Always(() => pendingInitialization = null)
            .Done(contents =>
            {
                products = contents.Products.ToDictionary(product => product.Sku);
                initialization.Resolve();
                foreach (var purchase in contents.Unconfirmed) Deliver(purchase);
            })
            .Fail(error => initialization.Reject(error));
        return initialization;
    }

    public IPromise TryPurchaseWithSku(string sku)
    {
        if (products == null)
        {
            Snitch.LogWarning($"IAP: Cannot purchase '{sku}'. Not initialized.");
            return new Deferred().Reject(new PurchaseServiceNotInitializedException());
        }
        if (isPurchasing) return new Deferred().Reject(new PurchaseAlreadyInProgressException());
        if (!products.TryGetValue(sku, out var product))
        {
            Snitch.LogWarning($"IAP: Could not find purchase for sku '{sku}', or is not available for purchase.");
            return new Deferred().Reject(new PurchaseProductNotAvailableException());
        }
        isPurchasing = true;
        return store.InitiatePurchase(product).Then(Deliver).Always(() => isPurchasing = false);
    }

    public IPromise<IReadOnlyList<IPurchasableProduct>> InfoForSkus(IEnumerable<string> skus)
    {
        var info = new Deferred<IReadOnlyList<IPurchasableProduct>>();
        InitializeStore()
            .Done(() => info.Resolve([.. skus.Select(products!.GetValueOrDefault).OfType<IPurchasableProduct>()]))
            .Fail(_ => info.Reject(new PurchaseServiceNotInitializedException()));
        return info;
    }

    protected override void Start() => InitializeStore();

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
                return new Deferred().Resolve();
            });
    }
}
