using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.IAP;

/// <summary>The platform's store. It hands in what was paid for again at each start, until the game confirms that the player has it.</summary>
public interface IStoreModule
{
    /// <summary>Rejected when the store can't be reached; with an <see cref="InitializationFailedException"/> it is known why.</summary>
    IPromise<StoreContents> Initialize(IReadOnlyList<ILocalPurchaseInfo> products);

    /// <summary>Lets the player pay. Rejected with a <see cref="PurchaseFailedException"/>.</summary>
    IPromise<IPurchasedProduct> InitiatePurchase(IPurchasableProduct product);

    void ConfirmPendingPurchase(IPurchasedProduct product);
}

/// <param name="Products">What it sells of the game's products.</param>
/// <param name="Unconfirmed">What the player has paid for and may not have yet.</param>
public sealed record StoreContents(IReadOnlyList<IPurchasableProduct> Products, IReadOnlyList<IPurchasedProduct> Unconfirmed);
