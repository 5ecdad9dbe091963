namespace Vell.Game.Shop;

/// <summary>What is shown of an offer; the texts are in the player's language.</summary>
/// <param name="ExpiryTime">Null: it stays.</param>
public sealed record PurchaseInformation(
    ExpiryTime? ExpiryTime, bool IsDiscounted, int NotificationPriority, LiveDataConditional Conditional,
    string ButtonTitle, string ButtonDescription, string PreviewTitle, string PreviewDescription);
