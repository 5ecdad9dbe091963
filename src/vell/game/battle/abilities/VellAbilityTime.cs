using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Waits some seconds of game time.</summary>
public sealed class VellAbilityTime : VellAbilitySegment
{
    [Authored] internal float _waitTime;

    /// <summary>Whether the components of a responder object run at the same time instead of one after the other.</summary>
    [Authored] internal bool _concertedly;
    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(Delay, extras);

    IEnumerator Delay(Deferred completion, IVantrelWrapper? extras)
    {
        yield return new WaitSeconds(_waitTime);
        completion.Resolve();
        Emit(Responders, extras, _concertedly);
    }
}
