using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.IAP;

/// <summary>Delivers the products that players have paid for. In the names, the delivery is called compensation.</summary>
public interface IPurchaseCompensator
{
    /// <param name="isDefaultCompensation">Whether the game doesn't know the product, so that <paramref name="compensation"/> is the default one.</param>
    IPromise<PurchaseCompensationResult> CompensateForPurchase(
        IPurchasedProduct product, ILocalPurchaseInfo? compensation, bool isDefaultCompensation = false);
}

/// <summary>Notified of each purchase that has been delivered to the player and confirmed to the store.</summary>
public interface IPurchaseCompleteProcessor
{
    void ProcessPurchase(IPurchasedProduct product);
}

/// <summary>A simpler purchase listener, which gets only the product's SKU.</summary>
public interface IPurchaseProcessor
{
    /// <summary>Called after a product was purchased.</summary>
    void PurchaseProduct(string sku);
}

/// <summary>Passes the SKU of each completed purchase on to a simpler listener. Despite the name, it works on every platform. Not used by the game.</summary>
public sealed class StandardAndroidPurchaseProcessor(IPurchaseProcessor processor) : IPurchaseCompleteProcessor
{
    public void ProcessPurchase(IPurchasedProduct product) => processor.PurchaseProduct(product.Sku);
}

/// <summary>The SKUs of all products, for games that have no more information about them. Not used by the game.</summary>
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
