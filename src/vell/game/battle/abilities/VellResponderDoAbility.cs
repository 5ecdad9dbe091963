using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Sets off other responder objects after a moment.</summary>
public sealed class VellResponderDoAbility : VellAbilitySegment
{
    const float Delay = .1f;

    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(EmitLater, extras);

    IEnumerator EmitLater(Deferred done, IVantrelWrapper? extras)
    {
        yield return new WaitSeconds(Delay);
        Emit(Responders);
        done.Resolve();
    }
}
