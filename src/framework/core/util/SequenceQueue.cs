using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.Util;

/// <summary>
/// Runs named steps in order. Steps with the same order number run together. When all of them have finished, the steps with the next number
/// start within the same call.
/// </summary>
public interface ISequenceQueue
{
    /// <summary>The order of the last waiting step, or 0 if there is none. A new step with this order runs together with the last one.</summary>
    int HighestUnusedOrderInSequence { get; }

    /// <summary>One less than the order of the first waiting step, or 0 if there is none.</summary>
    int LowestUnusedOrderInSequence { get; }

    ISequenceItem Enqueue(string itemName, int orderInSequence);
}

/// <summary>A step in a sequence. Its owner starts to work when the step starts, and calls <see cref="Finish"/> at the end.</summary>
public interface ISequenceItem
{
    IPromise PromiseOnStart { get; }
    IPromise PromiseOnFinish { get; }
    void Finish();
}

public delegate void SequenceFinishedDelegate();

/// <inheritdoc cref="ISequenceQueue"/>
public class SequenceQueue : ISequenceQueue
{
    readonly List<SequenceItem> pendingItems = [];
    readonly List<SequenceItem> currentItems = [];
    readonly BooleanLensManager lensManagerSuspendQueue = new();

    // Above 0 while items are being started: if one of them finishes at once, the list can't be changed during the enumeration.
    int blockCurrentItems;

    /// <summary>Raised when no step is running and no further one can start, even if waiting ones are only suspended.</summary>
    public event SequenceFinishedDelegate? OnSequenceFinished;

    public bool HasExecutingItems => currentItems.Count > 0;
    public bool HasExecutingOrPendingItems => HasExecutingItems || pendingItems.Count > 0;
    public int HighestUnusedOrderInSequence => pendingItems.Count == 0 ? 0 : pendingItems[^1].OrderInSequence;
    public int LowestUnusedOrderInSequence => pendingItems.Count == 0 ? 0 : pendingItems[0].OrderInSequence - 1;

    public ISequenceItem Enqueue(string itemName) => Enqueue(itemName, HighestUnusedOrderInSequence);

    public ISequenceItem Enqueue(string itemName, int orderInSequence)
    {
        var item = new SequenceItem(this, itemName, orderInSequence);
        int index = pendingItems.FindIndex(other => other.OrderInSequence > orderInSequence);
        pendingItems.Insert(index < 0 ? pendingItems.Count : index, item);
        TryStartPendingItems();
        return item;
    }

    /// <summary>Resolves once every step that is in the queue now has finished.</summary>
    public IPromise WhenCurrentAndPendingItemsFinished()
    {
        if (!HasExecutingOrPendingItems) return new Deferred().Resolve();
        return Deferred.When(currentItems.Concat(pendingItems).Select(item => item.PromiseOnFinish));
    }

    /// <summary>Starts no further steps until the lens is finished. Steps that are already running continue.</summary>
    public ILens RequestSuspendExecution()
    {
        var lens = lensManagerSuspendQueue.CreateLens();
        lens.Always(() => TryStartPendingItems());
        return lens;
    }

    bool TryStartPendingItems()
    {
        if (blockCurrentItems > 0 || pendingItems.Count == 0 || currentItems.Count > 0 || lensManagerSuspendQueue.AnyLensesExist()) return false;

        int order = pendingItems[0].OrderInSequence;
        int count = pendingItems.FindIndex(item => item.OrderInSequence != order);
        if (count < 0) count = pendingItems.Count;
        currentItems.AddRange(pendingItems.GetRange(0, count));
        pendingItems.RemoveRange(0, count);

        blockCurrentItems++;
        try
        {
            foreach (var item in currentItems) item.Start();
        }
        finally
        {
            blockCurrentItems--;
        }
        TryCleanCurrentItems();
        return true;
    }

    void TryCleanCurrentItems()
    {
        if (blockCurrentItems > 0) return;
        currentItems.RemoveAll(item => !item.PromiseOnFinish.IsPending());
        if (currentItems.Count > 0 || TryStartPendingItems()) return;
        OnSequenceFinished?.Invoke();
    }

    class SequenceItem(SequenceQueue queue, string itemName, int orderInSequence) : ISequenceItem
    {
        readonly Deferred promiseOnStart = new();
        readonly Deferred promiseOnFinish = new();

        public string ItemName { get; } = itemName;
        public int OrderInSequence { get; } = orderInSequence;
        public IPromise PromiseOnStart => promiseOnStart;
        public IPromise PromiseOnFinish => promiseOnFinish;

        // An item that was finished while it waited never starts.
        public void Start()
        {
            if (promiseOnStart.IsPending() && promiseOnFinish.IsPending()) promiseOnStart.Resolve();
        }

        public void Finish()
        {
            if (!promiseOnFinish.IsPending()) return;
            promiseOnFinish.Resolve();
            queue.TryCleanCurrentItems();
        }

        public override string ToString() => ItemName;
    }
}

public static class SequenceQueueExtensions
{
    public static ISequenceItem Enqueue(this ISequenceQueue q, string itemName) => q.Enqueue(itemName, q.HighestUnusedOrderInSequence);

    /// <summary>Runs an action after all other steps. This step finishes at once.</summary>
    public static void RunLast(this ISequenceQueue q, string itemName, Action act)
    {
        var item = q.Enqueue(itemName, int.MaxValue);
        item.PromiseOnStart.Done(() =>
        {
            act();
            item.Finish();
        });
    }
}
