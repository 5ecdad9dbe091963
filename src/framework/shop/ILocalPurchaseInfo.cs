namespace Kestra.Vantrel.IAP;

/// <summary>A product that the game means to sell through the store.</summary>
public interface ILocalPurchaseInfo
{
    string Sku { get; }
    PurchaseDurability Durability { get; }

    /// <summary>It stands in for another product while that is on sale.</summary>
    bool IsDiscounted { get; }
}

public enum PurchaseDurability
{
    Consumable = 0,
    NonConsumable = 1,
    Subscription = 2,
}

public sealed record LocalPurchaseInfo(string Sku, PurchaseDurability Durability, bool IsDiscounted) : ILocalPurchaseInfo;
