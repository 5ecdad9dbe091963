using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>Runs until <see cref="Finish"/> is called. Ends at once if its start event has no handler.</summary>
public sealed class SimplePrioritizedAction(string actionName, int priority) : IPrioritizedAction
{
    readonly Deferred executionPromise = new();

    public event ActionStartedDelegate? OnStart;

    public string ActionName { get; set; } = actionName;
    public int Priority { get; set; } = priority;
    public bool HasStarted { get; set; }
    public IPromise ExecutionPromise => executionPromise;
    public bool IsExecuting => HasStarted && executionPromise.IsPending();
    public bool IsFinished => !executionPromise.IsPending();

    /// <summary>Creates an action that ends when the promise from its start is settled.</summary>
    public static SimplePrioritizedAction ForPromise(string actionName, int priority, Func<IPromise> start)
    {
        var action = new SimplePrioritizedAction(actionName, priority);
        action.OnStart += () => start().Always(action.Finish);
        return action;
    }

    /// <summary>Creates an action that ends at once.</summary>
    public static SimplePrioritizedAction Immediate(string actionName, int priority, Action run)
    {
        var action = new SimplePrioritizedAction(actionName, priority);
        action.OnStart += () =>
        {
            run();
            action.Finish();
        };
        return action;
    }

    public void Start()
    {
        if (HasStarted) return;
        HasStarted = true;
        if (OnStart == null)
        {
            Finish();
            return;
        }
        try
        {
            OnStart();
        }
        catch (Exception error)
        {
            // An error must not stop the queue, because the player's input is blocked until the queue has finished.
            World.Current.Log.Exception(error, this);
            Finish();
        }
    }

    public void Finish()
    {
        if (!IsFinished) executionPromise.Resolve();
    }
}
