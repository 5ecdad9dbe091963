using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.IAP;

/// <summary>
/// A purchase service without a store, in which every purchase succeeds at a made-up price. Products are delivered as usual. Its
/// error messages call it OfflineIAPManager.
/// </summary>
public sealed class OfflinePurchaseService : Component, IPurchaseService, IPurchaseInformationService, IRestorePurchasesService
{
    /// <summary>In seconds.</summary>
    [Authored] public float PurchaseDelay = .1f, RestorePurchasesDelay = 4;

    /// <summary>If false, all purchases fail.</summary>
    [Authored] public bool AllowPurchase = true;

    /// <summary>If false, requests for product information fail, and so does restoring purchases.</summary>
    [Authored] public bool AllowListPurchase = true;

    /// <summary>The SKUs that <see cref="TryRestorePurchases"/> restores.</summary>
    [Authored] public List<string> RestorableSkus = [];

    /// <summary>Notified of each purchase of a known product, even if its delivery fails.</summary>
    public List<IPurchaseProcessor> PurchaseProcessor { get; } = [];

    [InjectOptional] readonly IPurchaseCompensator? purchaseCompensator;
    [Inject] readonly ILocalPurchaseInfoMap localPurchaseInfoMap = null!;

    /// <summary>The SKUs that were bought or restored since the game started.</summary>
    public HashSet<string> UnlockedSkus { get; } = [];

    public bool IsSkuPurchasedInLocalCache(string sku) => UnlockedSkus.Contains(sku);

    public IPromise TryPurchaseWithSku(string sku) =>
        SettleAfterDelay(PurchaseDelay, sku, AllowPurchase ? null : "OfflineIAPManager rejected purchase").Then(Grant);

    public IPromise<IReadOnlyList<IPurchasableProduct>> InfoForSkus(IEnumerable<string> skus) => SettleAfterDelay<IReadOnlyList<IPurchasableProduct>>(
        PurchaseDelay,
        [.. skus.Select(localPurchaseInfoMap.GetLocalPurchaseInfoForSku).OfType<ILocalPurchaseInfo>().Select(static info => new DummyPurchasableProduct(info))],
        AllowListPurchase ? null : "OfflineIAPManager rejected list purchases");

    public IPromise<IReadOnlyList<string>> TryRestorePurchases() =>
        SettleAfterDelay<IReadOnlyList<string>>(RestorePurchasesDelay, RestorableSkus, AllowListPurchase ? null : "OfflineIAPManager rejected restore purchases")
            .Done(UnlockedSkus.UnionWith);

    IPromise Grant(string sku)
    {
        UnlockedSkus.Add(sku);
        if (purchaseCompensator == null) return new Deferred().Resolve();
        if (localPurchaseInfoMap.GetLocalPurchaseInfoForSku(sku) is not { } info)
        {
            var error = new ArgumentException($"Could not process purchase with internally-unknown sku: {sku}");
            Snitch.LogError(error.Message);
            return new Deferred().Reject(error);
        }
        var compensation = purchaseCompensator.CompensateForPurchase(new DummyPurchasableProduct(info), info);
        foreach (var processor in PurchaseProcessor) processor.PurchaseProduct(sku);
        return compensation.Then(result => result == PurchaseCompensationResult.FailedToGrantCompensation
            ? new Deferred().Reject(new PurchaseFailedException(sku, PurchaseFailedReason.CompensationFailed)) : new Deferred().Resolve());
    }

    /// <param name="rejectionReason">Null to resolve the promise.</param>
    IPromise<T> SettleAfterDelay<T>(float delay, T result, string? rejectionReason)
    {
        var promise = new Deferred<T>();
        StartRoutine(Wait());
        return promise;

        IEnumerator Wait()
        {
            yield return new WaitSeconds(delay);
            if (rejectionReason == null) promise.Resolve(result);
            else promise.Reject(new(rejectionReason));
        }
    }
}

/// <summary>A made-up product that also serves as its own purchase. It has no receipt.</summary>
public sealed class DummyPurchasableProduct(ILocalPurchaseInfo info)
    : StorePurchasableProduct(info.Sku, localizedTitle: info.Sku, "Description of product.", info.IsDiscounted ? .50m : .99m), IPurchasedProduct
{
    public string TransactionIdentifier { get; } = $"dummy_{Guid.NewGuid():N}";
    public int Quantity => 1;
}
