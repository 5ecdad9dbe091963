using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.IAP;

/// <summary>Makes up prices and lets everything be bought, without a store. Nothing is paid for and nothing delivered.</summary>
public sealed class OfflinePurchaseService : Component, IPurchaseService, IPurchaseInformationService
{
    /// <summary>In seconds.</summary>
    const float PurchaseDelay = .1f;

    [Inject] readonly ILocalPurchaseInfoMap localPurchaseInfoMap = null!;

    public IPromise TryPurchaseWithSku(string sku)
    {
        var purchase = new Deferred();
        StartRoutine(Answer(() => purchase.Resolve()));
        return purchase;
    }

    public IPromise<IReadOnlyList<IPurchasableProduct>> InfoForSkus(IEnumerable<string> skus)
    {
        var info = new Deferred<IReadOnlyList<IPurchasableProduct>>();
        IPurchasableProduct[] products = [.. skus.Select(localPurchaseInfoMap.GetLocalPurchaseInfoForSku).OfType<ILocalPurchaseInfo>().Select(MakeUp)];
        StartRoutine(Answer(() => info.Resolve(products)));
        return info;
    }

    static StorePurchasableProduct MakeUp(ILocalPurchaseInfo product) =>
        new(product.Sku, product.Sku, "Description of product.", product.IsDiscounted ? .50m : .99m);

    static IEnumerator Answer(Action settle)
    {
        yield return new WaitSeconds(PurchaseDelay);
        settle();
    }
}
