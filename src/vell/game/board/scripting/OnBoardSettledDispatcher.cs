using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Board;

public enum BoardSettledStates { SETTLED = 0, UNSETTLED = 1 }

/// <summary>The board comes to rest, or begins to move.</summary>
public sealed class OnBoardSettledDispatcher : GridPromiseDispatcher
{
    [Authored] public BoardSettledStates state = BoardSettledStates.SETTLED;

    protected override IPromise RequestPromise() =>
        state == BoardSettledStates.SETTLED ? gridInfo.GridEvents.BoardSettled() : gridInfo.GridEvents.BoardMoved();
}
