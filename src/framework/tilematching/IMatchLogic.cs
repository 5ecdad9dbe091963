namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>A match rule, which looks for matching tiles starting at a given cell.</summary>
public interface IMatchLogic
{
    CellMatchInformation CheckMatch(Cell cell, Grid grid, ITileMatchComparison tileMatchComparison);
}

/// <summary>The game's rule for whether two tiles are of the same kind.</summary>
public interface ITileMatchComparison
{
    bool Matches(Tile tile1, Tile tile2);
}

/// <param name="MatchingTile">The tile that the others were compared with.</param>
/// <param name="MatchingCells">Empty unless there is a match.</param>
public sealed record CellMatchInformation(bool HasMatch, Tile? MatchingTile, IReadOnlyList<Cell> MatchingCells)
{
    public static readonly CellMatchInformation None = new(HasMatch: false, MatchingTile: null, MatchingCells: []);
}
