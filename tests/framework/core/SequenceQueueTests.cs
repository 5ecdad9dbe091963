using Kestra.Vantrel.Util;

namespace Vell.Framework.Tests.Core;

public class SequenceQueueTests
{
    readonly SequenceQueue queue = new();
    readonly List<string> started = [];

    ISequenceItem Add(string name, int order, bool finishAtOnce = false)
    {
        // Otherwise the item could start before its callback is registered.
        using var suspension = queue.RequestSuspendExecution();
        var item = queue.Enqueue(name, order);
        item.PromiseOnStart.Done(() =>
        {
            started.Add(name);
            if (finishAtOnce) item.Finish();
        });
        return item;
    }

    [Fact]
    public void Batches_run_in_numerical_order_each_as_soon_as_the_previous_one_has_finished()
    {
        var first = Add("first", 5);
        var late = Add("late", 7);
        var early = Add("early", 1);
        var earlyToo = Add("early too", 1);
        var all = queue.WhenCurrentAndPendingItemsFinished();
        // Despite its name, the first property is the order of the last waiting item. The second one lies before the first waiting item. "first" runs already.
        Assert.Equal(7, queue.HighestUnusedOrderInSequence);
        Assert.Equal(1 - 1, queue.LowestUnusedOrderInSequence);

        // Finishing an item again has no effect.
        first.Finish();
        first.Finish();
        Assert.Equal(["first", "early", "early too"], started);
        earlyToo.Finish();
        early.Finish();
        Assert.Equal("late", started[^1]);
        Assert.True(all.IsPending());
        late.Finish();
        Assert.True(all.IsResolved());
        Assert.True(queue.WhenCurrentAndPendingItemsFinished().IsResolved());
    }

    [Fact]
    public void The_next_batch_starts_in_the_same_call_if_all_items_finish_as_they_start()
    {
        int finishedCount = 0;
        var blocker = Add("blocker", 0);
        Add("a", 1, finishAtOnce: true);
        Add("b", 1, finishAtOnce: true);
        // An item that is finished while it waits never starts.
        Add("skipped", 2).Finish();
        Add("c", 3, finishAtOnce: true);
        queue.OnSequenceFinished += () => finishedCount++;

        blocker.Finish();

        Assert.Equal(["blocker", "a", "b", "c"], started);
        Assert.False(queue.HasExecutingOrPendingItems);
        Assert.Equal(1, finishedCount);
    }

    [Fact]
    public void Suspending_the_queue_delays_the_next_batch_but_not_the_running_items()
    {
        var running = Add("running", 0);
        Add("next", 1);
        var suspension = queue.RequestSuspendExecution();

        running.Finish();
        Assert.Equal(["running"], started);
        suspension.Finish();
        Assert.Equal(["running", "next"], started);
    }
}
