using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Board;

/// <summary>
/// Each time it is enabled, waits once for a promise of the board and then triggers the responses of its object, unless it is disabled by then.
/// </summary>
public abstract class GridPromiseDispatcher : VantrelInitializableBehaviour
{
    [Inject] protected readonly IGridInfo gridInfo = null!;
    [Inject] readonly ActionResponseEmitter emitter = null!;

    /// <summary>Null if this isn't waiting.</summary>
    IPromise? gridPromise;

    protected abstract IPromise RequestPromise();

    protected override void InitializedThenEnabled()
    {
        if (gridPromise != null) return;
        gridPromise = RequestPromise();
        gridPromise.Always(() =>
        {
            gridPromise = null;
            if (IsActiveAndEnabled) emitter.EmitResponse();
        });
    }
}
