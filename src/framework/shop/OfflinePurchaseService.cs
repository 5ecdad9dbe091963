using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.IAP;

/// <summary>Makes up prices and lets everything be bought, without a store. Whoever gives the player what was paid for does so as ever.</summary>
public sealed class OfflinePurchaseService : Component, IPurchaseService, IPurchaseInformationService, IRestorePurchasesService
{
    /// <summary>In seconds.</summary>
    [Authored] public float PurchaseDelay = .1f, RestorePurchasesDelay = 4;

    /// <summary>False: everything of the kind fails.</summary>
    [Authored] public bool AllowPurchase = true, AllowListPurchase = true;

    /// <summary>What a restore finds.</summary>
    [Authored] public List<string> RestorableSkus = [];

    /// <summary>Told of each purchase of a known product, whether or not the player then gets it.</summary>
    public List<IPurchaseProcessor> PurchaseProcessor { get; } = [];

    [InjectOptional] readonly IPurchaseCompensator? purchaseCompensator;
    [Inject] readonly ILocalPurchaseInfoMap localPurchaseInfoMap = null!;

    /// <summary>What was bought or restored in this run.</summary>
    public HashSet<string> UnlockedSkus { get; } = [];

    public bool IsSkuPurchasedInLocalCache(string sku) => UnlockedSkus.Contains(sku);

    public IPromise TryPurchaseWithSku(string sku) =>
        Answer(PurchaseDelay, sku, AllowPurchase ? null : "OfflineIAPManager rejected purchase").Then(Grant);

    public IPromise<IReadOnlyList<IPurchasableProduct>> InfoForSkus(IEnumerable<string> skus) => Answer<IReadOnlyList<IPurchasableProduct>>(
        PurchaseDelay,
        [.. skus.Select(localPurchaseInfoMap.GetLocalPurchaseInfoForSku).OfType<ILocalPurchaseInfo>().Select(static known => new DummyPurchasableProduct(known))],
        AllowListPurchase ? null : "OfflineIAPManager rejected list purchases");

    public IPromise<IReadOnlyList<string>> TryRestorePurchases() =>
        Answer<IReadOnlyList<string>>(RestorePurchasesDelay, RestorableSkus, AllowListPurchase ? null : "OfflineIAPManager rejected restore purchases")
            .Done(UnlockedSkus.UnionWith);

    IPromise Grant(string sku)
    {
        UnlockedSkus.Add(sku);
        if (purchaseCompensator == null) return new Deferred().Resolve();
        if (localPurchaseInfoMap.GetLocalPurchaseInfoForSku(sku) is not { } known)
        {
            var error = new ArgumentException($"Could not process purchase with internally-unknown sku: {sku}");
            Snitch.LogError(error.Message);
            return new Deferred().Reject(error);
        }
        var compensation = purchaseCompensator.CompensateForPurchase(new DummyPurchasableProduct(known), known);
        foreach (var processor in PurchaseProcessor) processor.PurchaseProduct(sku);
        return compensation.Then(result => result == PurchaseCompensationResult.FailedToGrantCompensation
            ? new Deferred().Reject(new PurchaseFailedException(sku, PurchaseFailedReason.CompensationFailed)) : new Deferred().Resolve());
    }

    IPromise<T> Answer<T>(float delay, T result, string? refusal)
    {
        var answer = new Deferred<T>();
        StartRoutine(Wait());
        return answer;

        IEnumerator Wait()
        {
            yield return new WaitSeconds(delay);
            if (refusal == null) answer.Resolve(result);
            else answer.Reject(new(refusal));
        }
    }
}

/// <summary>A made-up product, and its purchase, for which there is no receipt.</summary>
public sealed class DummyPurchasableProduct(ILocalPurchaseInfo known)
    : StorePurchasableProduct(known.Sku, known.Sku, "Description of product.", known.IsDiscounted ? .50m : .99m), IPurchasedProduct
{
    public string TransactionIdentifier { get; } = $"dummy_{Guid.NewGuid():N}";
    public int Quantity => 1;
}
