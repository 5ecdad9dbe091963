using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Locks the board, but for the valid cells of the pattern, for the rest of the battle.</summary>
public sealed class OnActionLockBoard : Component, IActionResponder
{
    [Inject] readonly IGridAction gridAction = null!;

    [Authored] public GridCellPattern? gridCellPattern;

    public void DispatchEvent(IVantrelWrapper? provider) => gridAction.GridManipulation.LockGrid(gridCellPattern);
}
