using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Locks the board for the rest of the battle, except for the cells that are valid in the pattern.</summary>
public sealed class OnActionLockBoard : Component, IActionResponder
{
    [Inject] readonly IGridAction gridAction = null!;

    /// <summary>Null to lock all cells.</summary>
    [Authored] public GridCellPattern? gridCellPattern;

    public void DispatchEvent(IVantrelWrapper? extras) => gridAction.GridManipulation.LockGrid(gridCellPattern);
}
