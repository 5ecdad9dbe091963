namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Looks at a board from one of its cells and finds tiles there that belong together.</summary>
public interface IMatchLogic
{
    CellMatchInformation CheckMatch(Cell cell, Grid grid, ITileMatchComparison tileMatchComparison);
}

/// <summary>The game's answer to whether two tiles are of one kind.</summary>
public interface ITileMatchComparison
{
    bool Matches(Tile tile1, Tile tile2);
}

/// <param name="MatchingTile">The tile that the others were compared with.</param>
/// <param name="MatchingCells">Empty unless there is a match.</param>
public sealed record CellMatchInformation(bool HasMatch, Tile? MatchingTile, IReadOnlyList<Cell> MatchingCells)
{
    public static readonly CellMatchInformation None = new(false, null, []);
}
