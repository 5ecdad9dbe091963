/*
 * Keeps waiting actions sorted by priority and runs them in groups. Enqueue and the end of a lens
 * both try to start a run; from then on, the end of each group starts the next. No group starts
 * while a lens exists, and actions that arrive while a group runs have to wait, whatever their
 * priority.
 */
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>Runs actions by priority, the highest first. Actions with the same priority run together.</summary>
public sealed class PriorityActionQueue : IPriorityActionQueue
{
    readonly List<IPrioritizedAction> orderedPendingActions = [];
    readonly List<IPrioritizedAction> currentlyExecutingActions = [];
    readonly BooleanLensManager lensManagerPreventExecution = new();

    public event ActionQueueWillStartExecutionDelegate? OnWillStartExecution;
    public event ActionQueueFinishedExecutionDelegate? OnFinishedExecution;
    public event ActionQueueWillStartActionDelegate? OnWillStartAction;
    public event ActionQueueFinishedActionDelegate? OnFinishedAction;

    public bool IsExecuting => currentlyExecutingActions.Count > 0;
    public bool HasPendingActions => orderedPendingActions.Count > 0;

    public void Enqueue(IPrioritizedAction action)
    {
        // Inserts before the first lower priority, so equal ones keep their order of arrival: a
        // new 3 in 5, 3, 3, 1 goes to index 3.
        int index = orderedPendingActions.FindIndex(waiting => waiting.Priority < action.Priority);
        orderedPendingActions.Insert(index < 0 ? orderedPendingActions.Count : index, action);
        TryStartExecution();
    }

    public ILens RequestPreventExecution()
    {
        var lens = lensManagerPreventExecution.CreateLens();
        lens.Always(TryStartExecution);
        return lens;
    }

    void TryStartExecution()
    {
        if (lensManagerPreventExecution.AnyLensesExist() || IsExecuting || !HasPendingActions) return;
        OnWillStartExecution?.Invoke();
        StartNextGroup();
    }

    void StartNextGroup()
    {
        if (lensManagerPreventExecution.AnyLensesExist() || !HasPendingActions) return;
        int priority = orderedPendingActions[0].Priority;
        // For 5, 5, 3 this finds index 2, so two actions form the group. If all are equal, nothing
        // is found and the whole list is taken.
        int count = orderedPendingActions.FindIndex(action => action.Priority < priority);
        if (count < 0) count = orderedPendingActions.Count;
        IPrioritizedAction[] group = [.. orderedPendingActions[..count]];
        orderedPendingActions.RemoveRange(0, count);
        // Marks the queue as executing before any action starts, so an Enqueue from a start
        // handler only inserts.
        currentlyExecutingActions.AddRange(group);

        var end = group.Length == 1 ? group[0].ExecutionPromise : Deferred.When(group.Select(static action => action.ExecutionPromise));
        foreach (var action in group)
        {
            OnWillStartAction?.Invoke(action);
            action.Start();
        }
        // Attached after the loop, so that a group whose actions end at once isn't finished before
        // all of them have started.
        end.Always(() => HandleCurrentGroupFinished(group));
    }

    void HandleCurrentGroupFinished(IPrioritizedAction[] group)
    {
        foreach (var action in group) OnFinishedAction?.Invoke(action);
        // Cleared before the next group is added. If a lens holds that group back, IsExecuting
        // must be false for the end of the lens to start it.
        currentlyExecutingActions.Clear();
        if (HasPendingActions) StartNextGroup();
        else OnFinishedExecution?.Invoke();
    }
}
