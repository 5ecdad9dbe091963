using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Board;

/// <summary>Waits for the board once each time it is enabled, and then sets off the responses of its object. Whoever is disabled by then stays silent.</summary>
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
