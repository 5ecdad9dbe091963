using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.IAP;

/// <summary>The platform's store. At each start it reports purchases again until the game confirms that they have been delivered.</summary>
public interface IStoreModule
{
    /// <summary>Rejected if the store can't be reached, with an <see cref="InitializationFailedException"/> if the reason is known.</summary>
    IPromise<StoreContents> Initialize(IReadOnlyList<ILocalPurchaseInfo> products);

    /// <summary>Starts the payment. Rejected with a <see cref="PurchaseFailedException"/>.</summary>
    IPromise<IPurchasedProduct> InitiatePurchase(IPurchasableProduct product);

    void ConfirmPendingPurchase(IPurchasedProduct product);
}

/// <param name="Products">The game's products that the store sells.</param>
/// <param name="Unconfirmed">Purchases that are paid for but may not have been delivered.</param>
public sealed record StoreContents(IReadOnlyList<IPurchasableProduct> Products, IReadOnlyList<IPurchasedProduct> Unconfirmed);
