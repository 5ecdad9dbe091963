using System.Collections;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

// Finds and plays matches.
public sealed partial class GridBehaviour
{
    readonly List<Cell> matchedCells = [];
    bool matchTilesOnNextUpdate;

    public event MatchEventDelegate? OnMatchHandler;

    /// <summary>The match rules, in the order in which they are applied.</summary>
    public List<IMatchLogic> GridMatchers { get; } = [];

    public void InstallMatcher(IMatchLogic cellMatch)
    {
        if (!GridMatchers.Contains(cellMatch)) GridMatchers.Add(cellMatch);
    }

    public void UninstallMatcher(IMatchLogic cellMatch) => GridMatchers.Remove(cellMatch);
    public void ClearMatchers() => GridMatchers.Clear();

    public void MatchTiles() => matchTilesOnNextUpdate = true;

    /// <summary>Checks for matches after the given number of seconds of game time.</summary>
    public void MatchTilesAfter(float time) => StartRoutine(MatchLater(time));

    public void ForceMatch(IReadOnlyList<Cell> matchingCells) => MatchOperation(matchingCells);

    public void PerformStandardMatch()
    {
        matchedCells.Clear();
        foreach (var matcher in GridMatchers)
            foreach (var cell in Grid.GameBoard)
                if (matcher.CheckMatch(cell, Grid, tileMatchComparison) is { HasMatch: true } match) matchedCells.AddRange(match.MatchingCells);
        MatchOperation(matchedCells);
    }

    /// <summary>Returns the up to four cells that share an edge with the given one.</summary>
    public List<Cell> GetAdjacentCells(Cell cell)
    {
        var adjacent = new List<Cell>(4);
        ReadOnlySpan<GridCoordinate> sides = [new(-1, 0), new(0, -1), new(0, 1), new(1, 0)];
        foreach (var side in sides)
            if (Grid.GetCell(cell.CellCoordinate + side) is { } neighbour) adjacent.Add(neighbour);
        return adjacent;
    }

    void MatchOperation(IReadOnlyList<Cell> matchingCells)
    {
        // Reset first: if a listener throws, the same match would otherwise be repeated every frame.
        matchTilesOnNextUpdate = false;
        if (matchingCells.Count > 0) Match([.. matchingCells.Distinct()]);
    }

    void Match(List<Cell> cells)
    {
        // Grouped by the TileID asset, not by its text: two kinds with the same effect share the text, so each would be counted with the tiles of both.
        var kinds = cells.Select(static cell => cell.CellTile).OfType<Tile>().GroupBy(static tile => tile.TileID)
            .ToDictionary(static kind => kind.Key, static kind => (IReadOnlyList<Tile>)kind.ToList());
        World.Notify(OnMatchHandler, (cells, kinds), static (listener, match) => listener(match.cells, match.kinds));
        foreach (var cell in cells) cell.MatchTile();
        foreach (var cell in cells)
            foreach (var neighbour in GetAdjacentCells(cell)) neighbour.AdjacentMatch(cell);
    }

    IEnumerator MatchLater(float time)
    {
        yield return new WaitSeconds(time);
        MatchTiles();
    }
}
