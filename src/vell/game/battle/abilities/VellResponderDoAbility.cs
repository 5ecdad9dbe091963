using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Sets off other responder objects after a moment.</summary>
public sealed class VellResponderDoAbility : VellAbilitySegment
{
    const float Delay = .1f;

    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(DoAbility, extras);

    IPromise DoAbility(IVantrelWrapper? extras)
    {
        var done = new Deferred();
        StartRoutine(EmitLater(done));
        return done;
    }

    IEnumerator EmitLater(Deferred done)
    {
        yield return new WaitSeconds(Delay);
        Emit(Responders);
        done.Resolve();
    }
}
