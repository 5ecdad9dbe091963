using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>A step of an ability. The components below it on the same object wait until it is done.</summary>
public abstract class VellAbilitySegment : VantrelInitializableBehaviour, IQueueSegmentCreator
{
    [Inject] readonly ActionResponseSceneObjectFactory responseFactory = null!;

    protected VellAbility Ability => GetInParents<VellAbility>()!;

    public abstract IQueueSegment RequestQueueSegment(IVantrelWrapper? extras);

    protected static IQueueSegment SegmentOf(
        Func<IVantrelWrapper?, IPromise> work, IVantrelWrapper? extras, string name = "SingleShotSegmentCreator") =>
        DeferredQueueSegment.FromPromise(work, name, QueueSegmentInfo.Default, extras);

    /// <summary>Creates a segment that lasts until the coroutine resolves its deferred. The coroutine may go on after that.</summary>
    protected IQueueSegment SegmentOf(
        Func<Deferred, IVantrelWrapper?, IEnumerator> routine, IVantrelWrapper? extras, string name = "SingleShotSegmentCreator") =>
        SegmentOf(
            extras =>
            {
                var completion = new Deferred();
                StartRoutine(routine(completion, extras));
                return completion;
            }, extras, name);

    /// <summary>Starts further responder objects without waiting for them.</summary>
    /// <param name="concurrently">Whether the components of a responder object run at the same time instead of one after the other.</param>
    protected void Emit(List<SceneObject> responders, IVantrelWrapper? extras = null, bool concurrently = false)
    {
        foreach (var responder in responders) responseFactory.EmitResponse(responder, extras, queueSegmentExtras: null, concurrently);
    }
}
