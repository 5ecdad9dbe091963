using Kestra.Vantrel.Util;

namespace Vell.Framework.Tests.Core;

public class SequenceQueueTests
{
    readonly SequenceQueue queue = new();
    readonly List<string> started = [];

    ISequenceItem Add(string name, int order, bool finishAtOnce = false)
    {
        using var suspended = queue.RequestSuspendExecution();
        var item = queue.Enqueue(name, order);
        item.PromiseOnStart.Done(() =>
        {
            started.Add(name);
            if (finishAtOnce) item.Finish();
        });
        return item;
    }

    [Fact]
    public void Batches_run_by_number_and_the_next_starts_inside_the_last_finish()
    {
        var first = Add("first", 5);
        var late = Add("late", 7);
        var early = Add("early", 1);
        var earlyToo = Add("early too", 1);
        var all = queue.WhenCurrentAndPendingItemsFinished();
        Assert.Equal((7, 0), (queue.HighestUnusedOrderInSequence, queue.LowestUnusedOrderInSequence));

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
    public void Items_that_finish_while_starting_let_the_next_batch_follow_within_the_same_call()
    {
        int dry = 0;
        var blocker = Add("blocker", 0);
        Add("a", 1, finishAtOnce: true);
        Add("b", 1, finishAtOnce: true);
        Add("skipped", 2).Finish();
        Add("c", 3, finishAtOnce: true);
        queue.OnSequenceFinished += () => dry++;

        blocker.Finish();

        Assert.Equal(["blocker", "a", "b", "c"], started);
        Assert.False(queue.HasExecutingOrPendingItems);
        Assert.Equal(1, dry);
    }

    [Fact]
    public void A_suspension_holds_back_the_next_batch_but_not_what_runs()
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
