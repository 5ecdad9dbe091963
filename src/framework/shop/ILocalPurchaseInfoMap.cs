namespace Kestra.Vantrel.IAP;

/// <summary>What the game sells through the store.</summary>
public interface ILocalPurchaseInfoMap
{
    IReadOnlyList<ILocalPurchaseInfo> AllAvailableLocalPurchaseInfos { get; }
    ILocalPurchaseInfo? GetLocalPurchaseInfoForSku(string sku);

    /// <summary>For a transaction of a product that the game no longer knows. Null when nothing is sold.</summary>
    ILocalPurchaseInfo? GetDefaultPurchaseInfo();
}
