using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>A responder that adds one step. Steps with the same priority run together, after those with a higher one.</summary>
public abstract class QueueableStep : VantrelInitializableBehaviour, IQueueableActionResponder
{
    [Authored] internal int priority;

    protected abstract string Label { get; }

    public void DispatchEvent(NodeDispatchTrigger trigger, IPriorityActionQueue? actionQueue, IVantrelWrapper? payload)
    {
        if (actionQueue == null || trigger == NodeDispatchTrigger.InitialState) ShowFinalState();
        else if (IsWanted) actionQueue.Enqueue(SimplePrioritizedAction.ForPromise(Label, priority, Run));
    }

    protected virtual bool IsWanted => true;

    /// <summary>
    /// False while the map is being destroyed. Earlier steps end then, which starts this one although it can't run any more. The object is
    /// deactivated before its components, so both are checked.
    /// </summary>
    protected bool CanRun => IsActiveAndEnabled && Object.IsActiveInHierarchy;

    /// <summary>Starts the step. The returned promise settles when the step has ended.</summary>
    protected abstract IPromise Run();

    /// <summary>Shows the final state without an animation.</summary>
    protected virtual void ShowFinalState() { }

    protected IPromise Wait(float seconds)
    {
        if (!CanRun) return Done;
        var completion = new Deferred();
        StartRoutine(ResolveAfter(seconds, completion));
        return completion;
    }

    protected static IPromise Done => new Deferred().Resolve();

    static System.Collections.IEnumerator ResolveAfter(float seconds, Deferred completion)
    {
        yield return new WaitSeconds(seconds);
        completion.Resolve();
    }
}
