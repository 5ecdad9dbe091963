using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <summary>
/// Each time it is enabled, waits once for a promise of the battle's controls and then triggers the responses of its object, unless it was
/// disabled in the meantime.
/// </summary>
public abstract class HudPromiseDispatcher : VantrelInitializableBehaviour
{
    [Inject] protected readonly BattleHUD battleHUD = null!;
    [Inject] readonly ActionResponseEmitter emitter = null!;

    /// <summary>Null while this is disabled.</summary>
    IPromise? HUDPromise;

    protected abstract IPromise RequestPromise();

    protected override void InitializedThenEnabled()
    {
        var promise = HUDPromise = RequestPromise();
        promise.Done(() =>
        {
            if (promise == HUDPromise) emitter.EmitResponse();
        });
    }

    protected override void Deactivated() => HUDPromise = null;
}
