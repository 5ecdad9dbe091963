using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Tells of taps on any tile of the board.</summary>
public interface ITileTapMessaging
{
    event TileTappedDelegate? OnTileTappedHandler;
}
