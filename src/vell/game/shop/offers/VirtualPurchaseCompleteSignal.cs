namespace Vell.Game.Shop;

/// <summary>The player has bought something for one of the game's currencies.</summary>
/// <param name="PlacementId">The offer's id.</param>
public sealed record VirtualPurchaseCompleteSignal(string PlacementId);
