using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>A responder with one step. Steps of the same priority run together, higher ones before them.</summary>
public abstract class QueueableStep : VantrelInitializableBehaviour, IQueueableActionResponder
{
    [Authored] internal int priority;

    protected abstract string Label { get; }

    public void DispatchEvent(NodeDispatchTrigger trigger, IPriorityActionQueue? actionQueue, IVantrelWrapper? provider)
    {
        if (actionQueue == null || trigger == NodeDispatchTrigger.InitialState) ShowFinalState();
        else if (IsWanted) actionQueue.Enqueue(SimplePrioritizedAction.ForPromise(Label, priority, Run));
    }

    protected virtual bool IsWanted => true;

    /// <summary>False when the map goes: whoever was on the way to here arrives then. The object is told before its components.</summary>
    protected bool CanRun => IsActiveAndEnabled && Object.IsActiveInHierarchy;

    /// <summary>Settles when the step is over.</summary>
    protected abstract IPromise Run();

    /// <summary>Nobody watches how it comes about.</summary>
    protected virtual void ShowFinalState() { }

    protected IPromise Wait(float seconds)
    {
        if (!CanRun) return Done;
        var over = new Deferred();
        StartRoutine(After(seconds, over));
        return over;
    }

    protected static IPromise Done => new Deferred().Resolve();

    static System.Collections.IEnumerator After(float seconds, Deferred over)
    {
        yield return new WaitSeconds(seconds);
        over.Resolve();
    }
}
