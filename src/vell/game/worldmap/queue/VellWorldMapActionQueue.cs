using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

/// <summary>The map's one queue for all that its progress shows. The player can touch nothing while it runs.</summary>
public sealed class VellWorldMapActionQueue : IPriorityActionQueue, IWorldMapNodeActionPriorityProvider
{
    const int kStartingNodeActionPriority = 1000;

    readonly PriorityActionQueue actionQueue = new();
    int nextNodeActionPriority = kStartingNodeActionPriority;
    readonly IInputBlockingOverlay inputBlocker;
    readonly BooleanLensManager inputLenses = new();
    ILens? lensInputBlocking;
    bool blocksInput;

    public VellWorldMapActionQueue(IInputBlockingOverlay inputBlocker)
    {
        this.inputBlocker = inputBlocker;
        actionQueue.OnWillStartExecution += () => BlockInput(true);
        actionQueue.OnFinishedExecution += () =>
        {
            nextNodeActionPriority = kStartingNodeActionPriority;
            BlockInput(false);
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

    /// <summary>For a step that waits for the player: touches count while the lens lives.</summary>
    public ILens RequestInputLens()
    {
        var question = inputLenses.CreateLens();
        UpdateBlock();
        question.Always(UpdateBlock);
        return question;
    }

    void BlockInput(bool blocks)
    {
        blocksInput = blocks;
        UpdateBlock();
    }

    void UpdateBlock()
    {
        if (blocksInput && !inputLenses.AnyLensesExist()) lensInputBlocking ??= inputBlocker.RequestBlockInput();
        else LensUtilities.FlushLens(ref lensInputBlocking);
    }
}
