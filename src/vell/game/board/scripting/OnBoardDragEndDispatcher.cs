using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Board;

public enum BoardDragStates { DRAGGING = 0, NOTDRAGGING = 1 }

/// <summary>Dispatches when the player's fingers have left the board, or when one touches it.</summary>
public sealed class OnBoardDragEndDispatcher : GridPromiseDispatcher
{
    [Authored] public BoardDragStates state = BoardDragStates.NOTDRAGGING;

    protected override IPromise RequestPromise() => state == BoardDragStates.DRAGGING
        ? gridInfo.CellDragHandler.RequestTouchStartedPromise()
        : gridInfo.CellDragHandler.RequestTouchDonePromise();
}
