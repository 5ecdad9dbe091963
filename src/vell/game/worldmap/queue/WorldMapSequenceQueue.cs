using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

// Not used by the game: all types in this file.

public interface IWorldMapSequenceItem : ISequenceItem;

/// <summary>
/// Runs named items one after the other, in the order in which they were added. Terminal items wait until no others are left. Unlike in the map's
/// action queue, the owner of an item is told when it starts and decides when it ends.
/// </summary>
public sealed class WorldMapSequenceQueue
{
    readonly Queue<WorldMapSequenceItem> items = [], terminalItems = [];
    readonly BooleanLensManager suspensions = new();
    WorldMapSequenceItem? current;
    ILens? lensInputBlocking;

    /// <summary>Raised when nothing runs any more, even if items still wait for the end of a suspension.</summary>
    public event SequenceFinishedDelegate? OnSequenceFinished;

    public bool IsExecuting => current != null;

    /// <summary>Ignores terminal items.</summary>
    public bool IsFinished => !IsExecuting && items.Count == 0;

    public IWorldMapSequenceItem Enqueue(string itemName) => Add(items, itemName);
    public IWorldMapSequenceItem EnqueueTerminal(string itemName) => Add(terminalItems, "terminal_" + itemName);

    /// <summary>Prevents further items from starting until the lens is finished.</summary>
    public ILens RequestSuspendExecution()
    {
        var lens = suspensions.CreateLens();
        lens.Always(() => TryStart());
        return lens;
    }

    /// <summary>Finishes the lens at the end of the sequence.</summary>
    public void BlockInputUntilFinished(ILens inputBlock)
    {
        LensUtilities.FlushLens(ref lensInputBlocking);
        lensInputBlocking = inputBlock;
    }

    WorldMapSequenceItem Add(Queue<WorldMapSequenceItem> queue, string itemName)
    {
        var item = new WorldMapSequenceItem(itemName);
        queue.Enqueue(item);
        TryStart();
        return item;
    }

    bool TryStart()
    {
        if (IsExecuting || suspensions.AnyLensesExist()) return false;
        if (!items.TryDequeue(out var next) && !terminalItems.TryDequeue(out next)) return false;
        current = next;
        next.Start();
        next.PromiseOnFinish.Always(EndCurrent);
        return true;
    }

    void EndCurrent()
    {
        current = null;
        if (TryStart()) return;
        LensUtilities.FlushLens(ref lensInputBlocking);
        OnSequenceFinished?.Invoke();
    }

    sealed class WorldMapSequenceItem(string itemName) : IWorldMapSequenceItem
    {
        readonly Deferred promiseOnStart = new(), promiseOnFinish = new();

        public string ItemName => itemName;
        public IPromise PromiseOnStart => promiseOnStart;
        public IPromise PromiseOnFinish => promiseOnFinish;

        /// <summary>An item that was finished while it was waiting never starts.</summary>
        public void Start()
        {
            if (promiseOnFinish.IsPending()) promiseOnStart.Resolve();
        }

        public void Finish()
        {
            if (promiseOnFinish.IsPending()) promiseOnFinish.Resolve();
        }

        public override string ToString() => ItemName;
    }
}
