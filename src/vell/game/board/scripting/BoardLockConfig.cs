using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Board;

/// <summary>Locks the board, but for the valid cells of the pattern, while it is enabled.</summary>
public sealed class BoardLockConfig : VantrelInitializableBehaviour
{
    [Inject] readonly IGridAction gridAction = null!;

    [Authored] public GridCellPattern? gridCellPattern;

    Lens? lens;

    protected override void Initialized()
    {
        if (IsActiveAndEnabled) InitializedThenEnabled();
    }

    protected override void InitializedThenEnabled()
    {
        LensUtilities.FlushLens(ref lens);
        lens = gridAction.GridManipulation.LockGrid(gridCellPattern);
    }

    protected override void Deactivated() => LensUtilities.FlushLens(ref lens);
}
