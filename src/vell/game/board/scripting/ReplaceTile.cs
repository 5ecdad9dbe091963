using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Belongs in a tile's logic. Replaces the tile with another one.</summary>
public sealed class ReplaceTile : Component, IActionResponder
{
    [Inject] readonly IGridAction gridAction = null!;

    /// <summary>One of these is chosen at random.</summary>
    [Authored] public List<VellTileData> possibleTileReplacement = [];

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        if (possibleTileReplacement.Count == 0 || GetInParents<Cell>() is not { } cell) return;
        gridAction.ReplaceTile(possibleTileReplacement[World.Random.Range(0, possibleTileReplacement.Count)], cell.CellCoordinate);
    }
}
