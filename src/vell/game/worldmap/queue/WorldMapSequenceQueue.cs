using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

public interface IWorldMapSequenceItem : ISequenceItem;

/// <summary>
/// Runs named items one by one in the order in which they came. Terminal ones wait until no other is left. Unlike in the map's action queue,
/// the owner of an item hears of its start and decides on its end.
/// </summary>
public sealed class WorldMapSequenceQueue
{
    readonly Queue<WorldMapSequenceItem> items = [], terminalItems = [];
    readonly BooleanLensManager suspensions = new();
    WorldMapSequenceItem? current;
    ILens? lensInputBlocking;

    /// <summary>Nothing runs any more, even if something still waits for the end of a suspension.</summary>
    public event SequenceFinishedDelegate? OnSequenceFinished;

    public bool IsExecuting => current != null;

    /// <summary>Terminal items don't count.</summary>
    public bool IsFinished => !IsExecuting && items.Count == 0;

    public IWorldMapSequenceItem Enqueue(string itemName) => Add(items, itemName);
    public IWorldMapSequenceItem EnqueueTerminal(string itemName) => Add(terminalItems, "terminal_" + itemName);

    /// <summary>Nothing else begins while the lens lives.</summary>
    public ILens RequestSuspendExecution()
    {
        var lens = suspensions.CreateLens();
        lens.Always(() => TryStart());
        return lens;
    }

    /// <summary>The lens is finished with the sequence.</summary>
    public void BlockInputUntilFinished(ILens inputBlock)
    {
        LensUtilities.FlushLens(ref lensInputBlocking);
        lensInputBlocking = inputBlock;
    }

    WorldMapSequenceItem Add(Queue<WorldMapSequenceItem> waiting, string itemName)
    {
        var item = new WorldMapSequenceItem(itemName);
        waiting.Enqueue(item);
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

        /// <summary>One that was finished while it waited never starts.</summary>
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
