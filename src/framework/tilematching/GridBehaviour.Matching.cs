using System.Collections;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

// How matches are found and played.
public sealed partial class GridBehaviour
{
    readonly List<Cell> matched = [];
    bool matchTilesOnNextUpdate;

    public event MatchEventDelegate? OnMatchHandler;

    /// <summary>Asked in this order.</summary>
    public List<IMatchLogic> GridMatchers { get; } = [];

    public void InstallMatcher(IMatchLogic cellMatch)
    {
        if (!GridMatchers.Contains(cellMatch)) GridMatchers.Add(cellMatch);
    }

    public void UninstallMatcher(IMatchLogic cellMatch) => GridMatchers.Remove(cellMatch);
    public void ClearMatchers() => GridMatchers.Clear();

    public void MatchTiles() => matchTilesOnNextUpdate = true;

    /// <summary>The same, after seconds of game time.</summary>
    public void MatchTilesAfter(float time) => StartRoutine(MatchLater(time));

    public void ForceMatch(IReadOnlyList<Cell> matchingCells) => MatchOperation(matchingCells);

    public void PerformStandardMatch()
    {
        matched.Clear();
        foreach (var matcher in GridMatchers)
            foreach (var cell in Grid.GameBoard)
                if (matcher.CheckMatch(cell, Grid, tileMatchComparison) is { HasMatch: true } match) matched.AddRange(match.MatchingCells);
        MatchOperation(matched);
    }

    /// <summary>The neighbours at the four sides that exist.</summary>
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
        // First: a listener that fails must not let the same match count in every frame.
        matchTilesOnNextUpdate = false;
        if (matchingCells.Count > 0) Match([.. matchingCells.Distinct()]);
    }

    void Match(List<Cell> cells)
    {
        // By the asset itself: two kinds that do the same work share their ID's text, and would each be counted for both.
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
