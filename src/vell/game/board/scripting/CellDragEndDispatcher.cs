using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Dispatches when the player drops a tile in a certain cell, or anywhere else if <see cref="inverse"/> is set.</summary>
public sealed class CellDragEndDispatcher : ListeningDispatcher
{
    [Inject] readonly IGridInfo gridInfo = null!;

    [Authored] public GridCoordinate targetCellCoordinate, startingCellCoordinate;

    /// <summary>Only tiles from the starting cell count.</summary>
    [Authored] public bool requireStartingCoordinate;
    [Authored] public bool inverse;

    /// <summary>Whether tiles that the game takes from the player count as dropped, too.</summary>
    [Authored] public bool allowSystemDragEnd;

    protected override void Subscribe() => gridInfo.CellDragHandler.CellDroppedHandler += Dropped;
    protected override void Unsubscribe() => gridInfo.CellDragHandler.CellDroppedHandler -= Dropped;

    void Dropped(CellTouchInfo touchInfo, CellDroppedReason reason)
    {
        if (requireStartingCoordinate && touchInfo.DragStart.CellCoordinate != startingCellCoordinate) return;
        if (reason == CellDroppedReason.ForcedEnd && !allowSystemDragEnd) return;
        if ((touchInfo.CurrentCell?.CellCoordinate == targetCellCoordinate) != inverse) Dispatch();
    }
}
