using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <summary>Waits for the controls once each time it is enabled, and then sets off the responses of its object. Whoever is disabled meanwhile stays silent.</summary>
public abstract class HudPromiseDispatcher : VantrelInitializableBehaviour
{
    [Inject] protected readonly BattleHUD battleHUD = null!;
    [Inject] readonly ActionResponseEmitter emitter = null!;

    IPromise? HUDPromise;

    protected abstract IPromise RequestPromise();

    protected override void InitializedThenEnabled()
    {
        var promise = HUDPromise = RequestPromise();
        promise.Done(() =>
        {
            if (promise == HUDPromise) emitter.EmitResponse(null, null, false);
        });
    }

    protected override void Deactivated() => HUDPromise = null;
}
