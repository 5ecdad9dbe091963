using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.WorldMap;

public delegate void ActionQueueWillStartExecutionDelegate();

public delegate void ActionQueueFinishedExecutionDelegate();

public delegate void ActionQueueWillStartActionDelegate(IPrioritizedAction action);

public delegate void ActionQueueFinishedActionDelegate(IPrioritizedAction action);

/// <summary>Runs actions by priority, the highest first. Those of one priority run together.</summary>
public interface IPriorityActionQueue
{
    event ActionQueueWillStartExecutionDelegate? OnWillStartExecution;

    /// <summary>Nothing waits any more.</summary>
    event ActionQueueFinishedExecutionDelegate? OnFinishedExecution;
    event ActionQueueWillStartActionDelegate? OnWillStartAction;
    event ActionQueueFinishedActionDelegate? OnFinishedAction;

    /// <summary>What runs goes on to its end, but nothing else begins while the lens lives.</summary>
    ILens RequestPreventExecution();
    void Enqueue(IPrioritizedAction action);
}

public interface IWorldMapNodeActionPriorityProvider
{
    /// <summary>Lower than all before it, so that actions run in the order in which they were made.</summary>
    int PopNextNodeActionPriority();
}
