using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>A step of an ability. What sits below it on the same object waits until it is done.</summary>
public abstract class VellAbilitySegment : VantrelInitializableBehaviour, IQueueSegmentCreator
{
    [Inject] readonly ActionResponseSceneObjectFactory segHelper = null!;

    protected VellAbility Ability => GetInParents<VellAbility>()!;

    public abstract IQueueSegment RequestQueueSegment(IVantrelWrapper? extras);

    protected static IQueueSegment SegmentOf(
        Func<IVantrelWrapper?, IPromise> work, IVantrelWrapper? extras, string name = "SingleShotSegmentCreator") =>
        DeferredQueueSegment.FromPromise(work, name, QueueSegmentInfo.Default, extras);

    /// <summary>A segment that lasts until the routine resolves what it is given; the routine may go on after that.</summary>
    protected IQueueSegment SegmentOf(
        Func<Deferred, IVantrelWrapper?, IEnumerator> routine, IVantrelWrapper? extras, string name = "SingleShotSegmentCreator") =>
        SegmentOf(
            extras =>
            {
                var done = new Deferred();
                StartRoutine(routine(done, extras));
                return done;
            }, extras, name);

    /// <summary>Sets off further responder objects without waiting for them.</summary>
    protected void Emit(List<SceneObject> responders, IVantrelWrapper? extras = null, bool concurrently = false)
    {
        foreach (var responder in responders) segHelper.EmitResponse(responder, extras, null, concurrently);
    }
}
