namespace Kestra.Vantrel.IAP;

/// <summary>The products that the game offers for real money.</summary>
public interface ILocalPurchaseInfoMap
{
    IReadOnlyList<ILocalPurchaseInfo> AllAvailableLocalPurchaseInfos { get; }
    ILocalPurchaseInfo? GetLocalPurchaseInfoForSku(string sku);

    /// <summary>The product to grant when a purchased one is no longer known to the game. Null if the game sells nothing.</summary>
    ILocalPurchaseInfo? GetDefaultPurchaseInfo();
}
