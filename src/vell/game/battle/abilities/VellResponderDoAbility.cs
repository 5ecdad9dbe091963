/*
 * Runs as a coroutine step whose deferred holds back the components below it until the delay has
 * passed and the responders are emitted.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Starts other responder objects after a short delay.</summary>
public sealed class VellResponderDoAbility : VellAbilitySegment
{
    const float Delay = .1f;

    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(EmitLater, extras);

    IEnumerator EmitLater(Deferred completion, IVantrelWrapper? extras)
    {
        yield return new WaitSeconds(Delay);
        // Comes before the resolve, unlike in VellAbilityTime, and passes the responders null
        // instead of this step's extras.
        Emit(Responders);
        completion.Resolve();
    }
}
