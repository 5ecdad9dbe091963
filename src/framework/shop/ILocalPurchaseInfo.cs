namespace Kestra.Vantrel.IAP;

/// <summary>A product that the game offers for real money, as the game defines it.</summary>
public interface ILocalPurchaseInfo
{
    string Sku { get; }
    PurchaseDurability Durability { get; }

    /// <summary>Whether this is the cheaper version of another product, sold in its place during a sale.</summary>
    bool IsDiscounted { get; }
}

public enum PurchaseDurability
{
    Consumable = 0,
    NonConsumable = 1,
    Subscription = 2,
}

public sealed record LocalPurchaseInfo(string Sku, PurchaseDurability Durability, bool IsDiscounted) : ILocalPurchaseInfo;
