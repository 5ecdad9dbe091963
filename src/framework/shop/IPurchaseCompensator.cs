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

public enum PurchaseCompensationResult
{
    Successful = 0,
    FailedToGrantCompensation = 1,
    GrantedDefaultCompensation = 2,
}
