using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.WorldMap;

public delegate void ActionQueueWillStartExecutionDelegate();

public delegate void ActionQueueFinishedExecutionDelegate();

public delegate void ActionQueueWillStartActionDelegate(IPrioritizedAction action);

public delegate void ActionQueueFinishedActionDelegate(IPrioritizedAction action);

/// <summary>Runs actions by priority, the highest first. Actions with the same priority run together.</summary>
public interface IPriorityActionQueue
{
    event ActionQueueWillStartExecutionDelegate? OnWillStartExecution;

    /// <summary>Raised when no actions are left.</summary>
    event ActionQueueFinishedExecutionDelegate? OnFinishedExecution;
    event ActionQueueWillStartActionDelegate? OnWillStartAction;
    event ActionQueueFinishedActionDelegate? OnFinishedAction;

    /// <summary>Running actions continue to their end, but no others start until the lens is finished.</summary>
    ILens RequestPreventExecution();
    void Enqueue(IPrioritizedAction action);
}

public interface IWorldMapNodeActionPriorityProvider
{
    /// <summary>Returns a lower priority with each call, so that actions run in the order in which they were created.</summary>
    int PopNextNodeActionPriority();
}
