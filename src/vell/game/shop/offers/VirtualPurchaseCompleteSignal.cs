namespace Vell.Game.Shop;

/// <summary>Fired when the player has bought something for one of the game's own currencies.</summary>
/// <param name="PlacementId">The offer's id.</param>
public sealed record VirtualPurchaseCompleteSignal(string PlacementId);
