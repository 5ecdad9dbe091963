using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>In a tile's logic: another tile takes the place of this one.</summary>
public sealed class ReplaceTile : Component, IActionResponder
{
    [Inject] readonly IGridAction gridAction = null!;

    /// <summary>Chance picks one.</summary>
    [Authored] public List<VellTileData> possibleTileReplacement = [];

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        if (possibleTileReplacement.Count == 0 || GetInParents<Cell>() is not { } cell) return;
        gridAction.ReplaceTile(possibleTileReplacement[World.Random.Range(0, possibleTileReplacement.Count)], cell.CellCoordinate);
    }
}
