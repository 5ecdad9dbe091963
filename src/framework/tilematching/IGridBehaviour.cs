using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Receives the matched cells and their tiles, grouped by kind. The cells still contain their tiles.</summary>
public delegate void MatchEventDelegate(IReadOnlyList<Cell> matchingCells, IReadOnlyDictionary<TileID, IReadOnlyList<Tile>> tileIDMatches);

/// <summary>Called each time two tiles swap places, when both have left their old cells but aren't in the new ones yet.</summary>
/// <param name="cascade">Always false, because only moves by the player are reported, not falling tiles.</param>
public delegate void TileMoved(bool cascade);

/// <summary>Read access to a board.</summary>
public interface IGridBehaviour
{
    Grid Grid { get; }
    int Width { get; }
    int Height { get; }

    /// <summary>Null outside of the board.</summary>
    Cell? GetCell(int x, int y);
}

/// <summary>Moves tiles for the player.</summary>
public interface IGridMovementManager
{
    event TileMoved? OnTileMovedHandler;

    /// <summary>
    /// Moves a tile to another cell, swapping it with every tile on the way. Returns null if the way is blocked. The tile then stays in the last
    /// cell that it reached.
    /// </summary>
    Cell? RequestMove(Cell cell1, Cell cell2);

    /// <summary>Lists the cells on the way, including the first, without moving anything. Returns false if the way is blocked.</summary>
    bool PlanMove(Cell cell1, Cell destinationCell, List<Cell> results);
}

public interface IGridMatcher
{
    /// <summary>Makes the board check for matches in its next frame callback.</summary>
    void MatchTiles();

    /// <summary>Matches these cells at once, whatever tiles they contain.</summary>
    void ForceMatch(IReadOnlyList<Cell> matchingCells);
}

public interface IGridEvents
{
    /// <summary>Raised before any of the tiles begins to play its match.</summary>
    event MatchEventDelegate? OnMatchHandler;
    event TileMoved? OnTileMovedHandler;

    /// <summary>Whether no tile is moving, being matched or about to be checked for a match.</summary>
    bool BoardIsSettled { get; }
    IPromise BoardSettled();

    /// <summary>Resolves when a board that has settled begins to move.</summary>
    IPromise BoardMoved();
}

public interface IGridManipulation
{
    /// <summary>Prevents the player from moving and tapping tiles until the lens is finished. Cells that are valid in the pattern stay unlocked.</summary>
    Lens LockGrid(GridCellPattern? lockPattern);
    void InstallMatcher(IMatchLogic cellMatch);
    void UninstallMatcher(IMatchLogic cellMatch);
}

public static class GridBehaviourExtensions
{
    public static GridCoordinateExtents GetExtents(this IGridBehaviour board) => new(GridCoordinate.zero, new(board.Width, board.Height));

    public static Cell? GetCell(this IGridBehaviour board, GridCoordinate coordinate) => board.GetCell(coordinate.x, coordinate.y);
}
