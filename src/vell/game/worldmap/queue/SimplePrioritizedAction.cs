using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>Runs until somebody calls <see cref="Finish"/>; without anybody who listens to its start it is over at once.</summary>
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

    /// <summary>An action that is over when what it begins has settled.</summary>
    public static SimplePrioritizedAction ForPromise(string actionName, int priority, Func<IPromise> begin)
    {
        var action = new SimplePrioritizedAction(actionName, priority);
        action.OnStart += () => begin().Always(action.Finish);
        return action;
    }

    /// <summary>An action that is over at once.</summary>
    public static SimplePrioritizedAction Immediate(string actionName, int priority, Action act)
    {
        var action = new SimplePrioritizedAction(actionName, priority);
        action.OnStart += () =>
        {
            act();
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
        catch (Exception exception)
        {
            // The player can touch nothing until the queue is through.
            World.Current.Log.Exception(exception, this);
            Finish();
        }
    }

    public void Finish()
    {
        if (!IsFinished) executionPromise.Resolve();
    }
}
