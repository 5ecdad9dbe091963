namespace Vell.Game.Shop;

/// <summary>The texts of an offer (<see cref="PurchaseInfo"/>) in the player's language, and until when it is available.</summary>
/// <param name="ExpiryTime">Null if the offer doesn't expire.</param>
/// <param name="NotificationPriority">Not used by the shop.</param>
public sealed record PurchaseInformation(
    ExpiryTime? ExpiryTime, bool IsDiscounted, int NotificationPriority, LiveDataConditional Conditional,
    string ButtonTitle, string ButtonDescription, string PreviewTitle, string PreviewDescription);
