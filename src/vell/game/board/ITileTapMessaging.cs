using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Raises an event when a tile of the board is tapped.</summary>
public interface ITileTapMessaging
{
    event TileTappedDelegate? OnTileTappedHandler;
}
