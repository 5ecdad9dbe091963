using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.IAP;

public interface IPurchaseService
{
    /// <summary>Resolves when the player has received the product.</summary>
    IPromise TryPurchaseWithSku(string sku);
}

public interface IPurchaseInformationService
{
    /// <summary>Gets the store's information about the products, in the given order. Products that the store doesn't sell are left out.</summary>
    IPromise<IReadOnlyList<IPurchasableProduct>> InfoForSkus(IEnumerable<string> skus);
}

public interface IRestorePurchasesService
{
    /// <summary>Gives the player the purchases from another device again. Resolves with their SKUs if the store provides them.</summary>
    IPromise<IReadOnlyList<string>> TryRestorePurchases();
}
