using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.IAP;

/// <summary>Gives the player what was paid for.</summary>
public interface IPurchaseCompensator
{
    /// <param name="isDefaultCompensation">The game doesn't know the product: <paramref name="compensation"/> is the usual one instead.</param>
    IPromise<PurchaseCompensationResult> CompensateForPurchase(
        IPurchasedProduct product, ILocalPurchaseInfo? compensation, bool isDefaultCompensation = false);
}

public enum PurchaseCompensationResult
{
    Successful = 0,
    FailedToGrantCompensation = 1,
    GrantedDefaultCompensation = 2,
}
