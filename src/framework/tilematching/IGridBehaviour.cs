using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Matched cells, with their tiles by kind. All of them still hold their tiles.</summary>
public delegate void MatchEventDelegate(IReadOnlyList<Cell> matchingCells, IReadOnlyDictionary<TileID, IReadOnlyList<Tile>> tileIDMatches);

public delegate void TileMoved(bool cascade);

/// <summary>A board to read.</summary>
public interface IGridBehaviour
{
    Grid Grid { get; }
    int Width { get; }
    int Height { get; }

    /// <summary>Null outside of the board.</summary>
    Cell? GetCell(int x, int y);
}

/// <summary>How the player moves tiles.</summary>
public interface IGridMovementManager
{
    event TileMoved? OnTileMovedHandler;

    /// <summary>
    /// Takes a tile to another cell, swapping it with every tile on the way. Null: the way was closed somewhere; the tile stays where it got.
    /// </summary>
    Cell? RequestMove(Cell cell1, Cell cell2);

    /// <summary>The cells on the way, the first included, without moving anything; false: the way is closed.</summary>
    bool PlanMove(Cell cell1, Cell destinationCell, List<Cell> results);
}

public interface IGridMatcher
{
    /// <summary>Has the board look for matches in its next frame callback.</summary>
    void MatchTiles();

    /// <summary>Matches these cells now, whatever they hold.</summary>
    void ForceMatch(IReadOnlyList<Cell> matchingCells);
}

public interface IGridEvents
{
    /// <summary>Raised before any of the tiles begins to play its match.</summary>
    event MatchEventDelegate? OnMatchHandler;
    event TileMoved? OnTileMovedHandler;

    /// <summary>Nothing moves, is matched or may still be.</summary>
    bool BoardIsSettled { get; }
    IPromise BoardSettled();

    /// <summary>Resolves when a board that has settled begins to move.</summary>
    IPromise BoardMoved();
}

public interface IGridManipulation
{
    /// <summary>
    /// Nobody can move or tap tiles while the lens lives. Valid cells of a pattern stay free.
    /// </summary>
    Lens LockGrid(GridCellPattern? lockPattern);
    void InstallMatcher(IMatchLogic cellMatch);
    void UninstallMatcher(IMatchLogic cellMatch);
}

public static class GridBehaviourExtensions
{
    public static GridCoordinateExtents GetExtents(this IGridBehaviour board) => new(GridCoordinate.zero, new(board.Width, board.Height));

    public static Cell? GetCell(this IGridBehaviour board, GridCoordinate coordinate) => board.GetCell(coordinate.x, coordinate.y);
}
