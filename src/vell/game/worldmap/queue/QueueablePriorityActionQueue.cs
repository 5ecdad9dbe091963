/*
 * Wraps an inner queue so that it can wait its turn as one action in an outer queue. The
 * constructor takes a lens that holds the steps back, and Start ends it. When the inner queue runs
 * out of steps, Finish resolves ExecutionPromise, which lets the outer queue go on. After that,
 * Enqueue only logs an error and drops the action.
 */
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>
/// A queue of steps that counts as a single action in another queue. The steps wait until that action starts. No more steps
/// can be added once the last one has ended.
/// </summary>
public sealed class QueueablePriorityActionQueue : IPrioritizedAction, IPriorityActionQueue
{
    readonly Deferred executionPromise = new();
    readonly PriorityActionQueue actionQueue = new();
    readonly ILens lensPreventExecution;
    /// <summary>
    /// HasStarted can't replace this flag, because it stays false after Start while another lens
    /// still holds the steps back.
    /// </summary>
    bool wasStartCalled;

    public QueueablePriorityActionQueue(string actionName, int priority)
    {
        (ActionName, Priority) = (actionName, priority);
        lensPreventExecution = actionQueue.RequestPreventExecution();
        // Subscribed before any outside handler can be, so those handlers already see IsFinished
        // as true when the event reaches them.
        actionQueue.OnFinishedExecution += Finish;
    }

    public event ActionStartedDelegate? OnStart;
    public event ActionQueueWillStartExecutionDelegate? OnWillStartExecution
    {
        add => actionQueue.OnWillStartExecution += value;
        remove => actionQueue.OnWillStartExecution -= value;
    }
    public event ActionQueueFinishedExecutionDelegate? OnFinishedExecution
    {
        add => actionQueue.OnFinishedExecution += value;
        remove => actionQueue.OnFinishedExecution -= value;
    }
    public event ActionQueueWillStartActionDelegate? OnWillStartAction
    {
        add => actionQueue.OnWillStartAction += value;
        remove => actionQueue.OnWillStartAction -= value;
    }
    public event ActionQueueFinishedActionDelegate? OnFinishedAction
    {
        add => actionQueue.OnFinishedAction += value;
        remove => actionQueue.OnFinishedAction -= value;
    }

    public string ActionName { get; }
    public int Priority { get; }
    public IPromise ExecutionPromise => executionPromise;
    public bool HasStarted => IsExecuting || IsFinished;
    public bool IsExecuting => actionQueue.IsExecuting;
    public bool IsFinished => !executionPromise.IsPending();

    public ILens RequestPreventExecution() => actionQueue.RequestPreventExecution();

    public void Enqueue(IPrioritizedAction action)
    {
        if (IsFinished) Snitch.LogError("Tried to enqueue an action in a nested action queue that is already finished!");
        else actionQueue.Enqueue(action);
    }

    public void Start()
    {
        if (wasStartCalled) return;
        wasStartCalled = true;
        // Read before the lens ends, because steps that end at once could empty the queue during
        // that call. An empty queue starts no group and so never raises OnFinishedExecution, which
        // is why Start has to call Finish itself.
        bool isEmpty = !actionQueue.HasPendingActions;
        lensPreventExecution.Finish();
        OnStart?.Invoke();
        if (isEmpty) Finish();
    }

    void Finish()
    {
        // Can be reached twice if the queue was empty and a handler of OnStart enqueues a step
        // that ends at once.
        if (IsFinished) return;
        actionQueue.OnFinishedExecution -= Finish;
        executionPromise.Resolve();
    }
}
