namespace Vell.Game.Shop;

/// <summary>What the shop shows of an offer. The texts are in the player's language.</summary>
/// <param name="ExpiryTime">Null if the offer doesn't expire.</param>
public sealed record PurchaseInformation(
    ExpiryTime? ExpiryTime, bool IsDiscounted, int NotificationPriority, LiveDataConditional Conditional,
    string ButtonTitle, string ButtonDescription, string PreviewTitle, string PreviewDescription);
