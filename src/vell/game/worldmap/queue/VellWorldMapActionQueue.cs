/*
 * Wraps a priority queue and blocks the player's input from the start of a run until its end. The
 * handlers from the constructor set a flag, and UpdateBlock turns that flag and the open input
 * lenses into a single held block. A step that needs the player requests a lens, which lifts the
 * block until it is finished.
 */
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

/// <summary>The map's queue for everything that shows new progress. The player's input is blocked while it runs.</summary>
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
            // Each run starts again at 1000, so the numbers don't sink further and further over a
            // session.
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
    /// <summary>
    /// Returns the value before lowering it: the first three calls after a reset give 1000, 999 and
    /// 998.
    /// </summary>
    public int PopNextNodeActionPriority() => nextNodeActionPriority--;

    /// <summary>Allows input until the lens is finished, for a step that waits for the player.</summary>
    public ILens RequestInputLens()
    {
        var lens = inputLenses.CreateLens();
        UpdateBlock();
        // Checks again when the lens ends, or input would stay open for the rest of the run.
        lens.Always(UpdateBlock);
        return lens;
    }

    void BlockInput(bool blocks)
    {
        blocksInput = blocks;
        UpdateBlock();
    }

    void UpdateBlock()
    {
        // With two open lenses, finishing one keeps input open and finishing the other brings the
        // block back. The ??= keeps a block that is already held, because a second request would
        // replace the only reference to the first.
        if (blocksInput && !inputLenses.AnyLensesExist()) lensInputBlocking ??= inputBlocker.RequestBlockInput();
        else LensUtilities.FlushLens(ref lensInputBlocking);
    }
}
