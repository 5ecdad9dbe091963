using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

/// <summary>The map's one queue for all that its progress shows. The player can touch nothing while it runs.</summary>
public sealed class VellWorldMapActionQueue : IPriorityActionQueue, IWorldMapNodeActionPriorityProvider
{
    const int kStartingNodeActionPriority = 1000;

    readonly PriorityActionQueue actionQueue = new();
    int nextNodeActionPriority = kStartingNodeActionPriority;
    ILens? lensInputBlocking;

    public VellWorldMapActionQueue(IInputBlockingOverlay inputBlocker)
    {
        actionQueue.OnWillStartExecution += () => lensInputBlocking ??= inputBlocker.RequestBlockInput();
        actionQueue.OnFinishedExecution += () =>
        {
            nextNodeActionPriority = kStartingNodeActionPriority;
            LensUtilities.FlushLens(ref lensInputBlocking);
        };
    }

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

    public bool HasPending => actionQueue.HasPendingActions;
    public bool IsExecuting => actionQueue.IsExecuting;

    public void Enqueue(IPrioritizedAction action) => actionQueue.Enqueue(action);
    public ILens RequestPreventExecution() => actionQueue.RequestPreventExecution();
    public int PopNextNodeActionPriority() => nextNodeActionPriority--;
}
