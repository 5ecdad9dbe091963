using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.IAP;

/// <summary>Gives the player what was paid for.</summary>
public interface IPurchaseCompensator
{
    /// <param name="isDefaultCompensation">The game doesn't know the product: <paramref name="compensation"/> is the usual one instead.</param>
    IPromise<PurchaseCompensationResult> CompensateForPurchase(
        IPurchasedProduct product, ILocalPurchaseInfo? compensation, bool isDefaultCompensation = false);
}

/// <summary>Is told of each purchase that the player has and the store knows of.</summary>
public interface IPurchaseCompleteProcessor
{
    void ProcessPurchase(IPurchasedProduct product);
}

/// <summary>Wants to know no more than what was bought.</summary>
public interface IPurchaseProcessor
{
    void PurchaseProduct(string sku);
}

public sealed class StandardAndroidPurchaseProcessor(IPurchaseProcessor processor) : IPurchaseCompleteProcessor
{
    public void ProcessPurchase(IPurchasedProduct product) => processor.PurchaseProduct(product.Sku);
}

/// <summary>Everything that can be bought, where a game knows no more of it.</summary>
public interface IPurchaseMap
{
    IEnumerable<string> AllAvailablePurchaseSkus { get; }
}

public enum PurchaseCompensationResult
{
    Successful = 0,
    FailedToGrantCompensation = 1,
    GrantedDefaultCompensation = 2,
}
