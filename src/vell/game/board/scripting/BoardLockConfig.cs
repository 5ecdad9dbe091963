using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Board;

/// <summary>Locks the board while it is enabled, except for the valid cells of the pattern.</summary>
public sealed class BoardLockConfig : LensConfig
{
    [Inject] readonly IGridAction gridAction = null!;

    /// <summary>Null to lock all cells.</summary>
    [Authored] public GridCellPattern? gridCellPattern;

    protected override Lens Request() => gridAction.GridManipulation.LockGrid(gridCellPattern);
}
