using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Dispatches when the player picks up the tile of a certain cell, or of any other cell if <see cref="inverse"/> is set.</summary>
public sealed class CellDragStartDispatcher : ListeningDispatcher
{
    [Inject] readonly IGridInfo gridInfo = null!;

    [Authored] public GridCoordinate targetCellCoordinate;
    [Authored] public bool inverse;

    protected override void Subscribe() => gridInfo.CellDragHandler.CellPickedUpHandler += PickedUp;
    protected override void Unsubscribe() => gridInfo.CellDragHandler.CellPickedUpHandler -= PickedUp;

    void PickedUp(CellTouchInfo touchInfo)
    {
        if ((touchInfo.DragStart.CellCoordinate == targetCellCoordinate) != inverse) Dispatch();
    }
}
