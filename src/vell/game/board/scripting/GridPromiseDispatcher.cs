using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Board;

/// <summary>Each time it is enabled, waits once for the board and then triggers the responses of its object, unless it is disabled by then.</summary>
public abstract class GridPromiseDispatcher : VantrelInitializableBehaviour
{
    [Inject] protected readonly IGridInfo gridInfo = null!;
    [Inject] readonly ActionResponseEmitter emitter = null!;

    IPromise? gridPromise;

    protected abstract IPromise RequestPromise();

    protected override void InitializedThenEnabled()
    {
        if (gridPromise != null) return;
        gridPromise = RequestPromise();
        gridPromise.Always(() =>
        {
            gridPromise = null;
            if (IsActiveAndEnabled) emitter.EmitResponse(null, null, false);
        });
    }
}
