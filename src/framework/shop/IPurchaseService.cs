using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.IAP;

public interface IPurchaseService
{
    /// <summary>Resolves when the player has what was bought.</summary>
    IPromise TryPurchaseWithSku(string sku);
}

public interface IPurchaseInformationService
{
    /// <summary>What the store says of the products, in the given order; it leaves out those that it doesn't sell.</summary>
    IPromise<IReadOnlyList<IPurchasableProduct>> InfoForSkus(IEnumerable<string> skus);
}

public interface IRestorePurchasesService
{
    /// <summary>Gives the player again what was bought on another device. Answers with the products, if the store names them.</summary>
    IPromise<IReadOnlyList<string>> TryRestorePurchases();
}
