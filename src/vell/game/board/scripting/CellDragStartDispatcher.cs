using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>The player picks up the tile of one cell, or of any but this.</summary>
public sealed class CellDragStartDispatcher : ListeningDispatcher
{
    [Inject] readonly IGridInfo gridInfo = null!;

    [Authored] public GridCoordinate targetCellCoordinate;
    [Authored] public bool inverse;

    protected override void Subscribe() => gridInfo.CellDragHandler.CellPickedUpHandler += PickedUp;
    protected override void Unsubscribe() => gridInfo.CellDragHandler.CellPickedUpHandler -= PickedUp;

    void PickedUp(CellTouchInfo touchInfo)
    {
        if (touchInfo.DragStart.CellCoordinate == targetCellCoordinate != inverse) Dispatch();
    }
}
