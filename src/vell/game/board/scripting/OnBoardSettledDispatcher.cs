using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Board;

public enum BoardSettledStates { SETTLED = 0, UNSETTLED = 1 }

/// <summary>Dispatches when the board has settled, or when it begins to move.</summary>
public sealed class OnBoardSettledDispatcher : GridPromiseDispatcher
{
    [Authored] public BoardSettledStates state = BoardSettledStates.SETTLED;

    protected override IPromise RequestPromise() =>
        state == BoardSettledStates.SETTLED ? gridInfo.GridEvents.BoardSettled() : gridInfo.GridEvents.BoardMoved();
}
