/*
 * Checks the order in which the queues of the world map start and finish their actions. Add puts
 * an action into a queue and logs its name when it starts, and the constructor logs the begin and
 * end of each execution of the main queue. An action runs until the test calls Finish on it, so
 * the tests decide when the queue may go on. TakeEvents empties the log, so each check sees only
 * what happened since the last one. The map sequence is a separate queue with its own list of
 * calls.
 */
using Vell.Game.WorldMap;

namespace Vell.Tests.WorldMap;

public class ActionQueueTests
{
    readonly PriorityActionQueue queue = new();
    readonly List<string> events = [];

    public ActionQueueTests()
    {
        queue.OnWillStartExecution += () => events.Add("begins");
        queue.OnFinishedExecution += () => events.Add("ends");
    }

    [Fact]
    public void Queued_actions_run_by_priority_and_those_of_equal_priority_run_together()
    {
        // Without the hold, "a" would start as soon as it is added, before the others are in the
        // queue.
        var hold = queue.RequestPreventExecution();
        var (a, b, low) = (Add("a", priority: 5), Add("b", priority: 5), Add("low", priority: 1));
        hold.Finish();
        Assert.Equal(["begins", "a", "b"], TakeEvents());
        // Has the highest priority, but doesn't interrupt the running pair. It starts only when
        // both "a" and "b" have finished.
        var late = Add("late", priority: 10);
        a.Finish();
        Assert.Empty(TakeEvents());
        b.Finish();
        Assert.Equal(["late"], TakeEvents());
        // During the hold, "low" can't follow. It starts a new execution afterwards. The first one doesn't report its end, because the queue isn't empty.
        using (queue.RequestPreventExecution()) late.Finish();
        Assert.Equal(["begins", "low"], TakeEvents());
        low.Finish();
        Assert.Equal(["ends"], TakeEvents());
    }

    [Fact]
    public void A_nested_action_queue_runs_as_one_action_and_accepts_no_more_afterwards()
    {
        using var test = new TestWorld { ExpectsErrors = true };
        // Its priority of 3 counts in the outer queue, while the priorities of its own actions
        // only order them among themselves.
        var nested = new QueueablePriorityActionQueue("nested", priority: 3);
        var step = Add("step", priority: 1, nested);
        // Runs at once, because the nested queue isn't waiting in the other one yet.
        Add("earlier", priority: 2).Finish();
        events.Clear();
        queue.Enqueue(nested);
        // The begin is that of the outer queue, and the step starts inside the nested one.
        Assert.Equal(["begins", "step"], TakeEvents());
        // Waits in the outer queue until the nested one is done, which happens when its only step
        // finishes.
        var last = Add("last", priority: 2);
        step.Finish();
        Assert.Equal(["last"], TakeEvents());
        // The nested queue has ended, so this action never starts.
        Add("too late", priority: 9, nested);
        last.Finish();
        Assert.Equal(["ends"], TakeEvents());
    }

    [Fact]
    public void An_action_that_throws_does_not_block_the_queue()
    {
        using var test = new TestWorld { ExpectsErrors = true };
        queue.Enqueue(SimplePrioritizedAction.ForPromise("fails", priority: 2, static () => throw new InvalidOperationException("No such words")));
        // The throwing action counts as finished, so the execution ends as usual.
        Assert.Equal(["begins", "ends"], TakeEvents());
        Add("next", priority: 1).Finish();
        Assert.Equal(["begins", "next", "ends"], TakeEvents());
        Assert.Contains(test.Entries, static entry => entry.Error?.Message == "No such words");
    }

    /// <summary>
    /// The handler is attached before the action is queued, because an idle queue starts it during
    /// Enqueue and the name would be missed.
    /// </summary>
    SimplePrioritizedAction Add(string name, int priority, IPriorityActionQueue? target = null)
    {
        var action = new SimplePrioritizedAction(name, priority);
        action.OnStart += () => events.Add(name);
        (target ?? queue).Enqueue(action);
        return action;
    }

    /// <summary>
    /// Copies the log before clearing it, so the returned names stay intact.
    /// </summary>
    string[] TakeEvents()
    {
        string[] result = [.. events];
        events.Clear();
        return result;
    }

    [Fact]
    public void Items_of_a_map_sequence_run_one_by_one_and_terminal_ones_last()
    {
        var sequence = new WorldMapSequenceQueue();
        var calls = new List<string>();
        sequence.OnSequenceFinished += () => calls.Add("over");
        var pause = sequence.RequestSuspendExecution();
        // Queued first on purpose: it must still run after the ordinary items that are added
        // later.
        var end = RecordStart(sequence.EnqueueTerminal("end"), "end");
        var first = RecordStart(sequence.Enqueue("first"), "first");
        var quick = RecordStart(sequence.Enqueue("quick"), "quick");
        // Adds an item while another is running and finishes it at once. It isn't recorded, and
        // must not keep the terminal item from following.
        quick.PromiseOnStart.Done(() => sequence.Enqueue("late").Finish());
        // An item that is finished before its turn never starts.
        sequence.Enqueue("given up").Finish();
        Assert.Empty(calls);

        pause.Finish();
        Assert.Equal(["first"], calls);
        first.Finish();
        Assert.Equal(["first", "quick"], calls);
        // The terminal item is still waiting, so the sequence isn't finished although the last
        // recorded ordinary item is running.
        Assert.True(sequence is { IsExecuting: true, IsFinished: false });
        quick.Finish();
        Assert.Equal(["first", "quick", "end"], calls);
        end.Finish();
        Assert.Equal(["first", "quick", "end", "over"], calls);
        Assert.True(sequence.IsFinished);

        IWorldMapSequenceItem RecordStart(IWorldMapSequenceItem item, string name)
        {
            item.PromiseOnStart.Done(() => calls.Add(name));
            return item;
        }
    }
}
