/*
 * Tests the order in which a QueueSystem plays segments, and how it deals with priorities,
 * interruptions, check points and failures. The shared queue plays automatically, so adding a
 * segment to an idle queue starts it within the same call, and resolving its Finished promise
 * moves the queue on at once; no frames are needed. TestSegment writes its starts and stops to the
 * shared log, which the tests compare with the expected course. RemainingSegments shows what is
 * still to come, beginning with the segment that is playing.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public sealed class QueueSystemTests : IDisposable
{
    readonly TestWorld test = new();
    readonly QueueSystem queue = new(autoPlay: true);
    readonly List<string> log = [];

    public void Dispose() => test.Dispose();

    /// <param name="interruptable">Whether a segment with a higher priority may interrupt this one.</param>
    /// <param name="disposable">Whether the segment is dropped when it is interrupted, instead of being played again.</param>
    TestSegment Add(string name, int priority = 0, bool interruptable = false, bool disposable = false, bool insertFront = false)
    {
        // The segment may already have started when this method returns. Settings made on the
        // result, such as FinishesWhenStopped, therefore affect only what happens later.
        var segment = new TestSegment(name, log, new(interruptable, CheckPoint: false, disposable, priority));
        queue.AddQueueSegment(segment, insertFront);
        return segment;
    }

    [Fact]
    public void Segments_are_queued_by_priority_and_then_in_the_order_in_which_they_were_added()
    {
        // With automatic playing, "1" would start as soon as it was added and, not being
        // interruptible, keep its place at the front. Stopping the queue first lets priority alone
        // decide the order.
        queue.Stop();
        Add("1", priority: 1);
        Add("3a", priority: 3);
        Add("2", priority: 2);
        Add("3b", priority: 3);
        Add("3 in front", priority: 3, insertFront: true);

        Assert.Equal(["3 in front", "3a", "3b", "2", "1"], queue.RemainingSegments.Select(segment => segment.SegmentName));
    }

    [Theory]
    [InlineData(false, false, "low starts, low stops, high starts, low starts")]
    [InlineData(true, false, "low starts, low stops, high starts, next starts")]
    [InlineData(false, true, "low starts, low stops, high starts, next starts")]
    public void The_interrupting_segment_plays_next_and_then_the_interrupted_one_unless_it_was_dropped(
        bool disposable, bool finishesWhenStopped, string expected)
    {
        // The three cases differ in what happens to "low" when it is stopped. Normally it is
        // queued again ahead of "next". If it is disposable it is discarded, and if stopping it
        // resolves its promise it counts as finished, so in both cases "next" follows "high".
        Add("low", interruptable: true, disposable: disposable).FinishesWhenStopped = finishesWhenStopped;
        Add("next");
        var high = Add("high", priority: 1);
        high.Finished.Resolve();

        Assert.Equal(expected, string.Join(", ", log));

        // Queues everything since the last check point again, here since the start. A dropped segment doesn't come back either.
        bool isDropped = disposable || finishesWhenStopped;
        // In the first case "low" is playing again and must still be listed. In the other two,
        // replaying the past must not bring it back.
        queue.RegenerateSegment();
        Assert.Equal(!isDropped, queue.RemainingSegments.Exists(segment => segment.SegmentName == "low"));
    }

    [Fact]
    public void A_segment_gives_way_to_a_higher_priority_as_soon_as_it_becomes_interruptible()
    {
        // Not interruptible by default, so "high" has to wait despite its priority.
        var low = Add("low");
        Add("high", priority: 1);
        Assert.Equal(["low starts"], log);

        // The change of this value alone triggers the switch; nothing is added or finished at that
        // moment.
        low.IsInterruptable.UpdateValue(true);
        Assert.Equal(["low starts", "low stops", "high starts"], log);
    }

    [Fact]
    public void An_urgent_segment_added_while_another_one_ends_starts_next_and_none_is_lost()
    {
        var first = Add("first", interruptable: true);
        // The handler runs while the queue is between two segments: "first" is removed, but
        // "second" hasn't been started. The segment added here must be considered before the queue
        // picks the next one, otherwise "second" would start first.
        queue.OnQueueSegmentRemoved += segment =>
        {
            if (segment == first) Add("urgent", priority: 5);
        };
        Add("second");

        first.Finished.Resolve();
        Assert.Equal(["first starts", "urgent starts"], log);
        Assert.Equal(["urgent", "second"], queue.RemainingSegments.Select(segment => segment.SegmentName));
    }

    [Fact]
    public void Regenerating_the_queue_repeats_only_the_segments_since_the_last_check_point()
    {
        // Finished before the check point, so it must not return.
        Add("old").Finished.Resolve();
        queue.AddQueueSegment(new CheckPointSegment(priority: 0), insertFront: false);
        // Runs and finishes as soon as it is queued. It is already over when the queue is
        // regenerated, so its second appearance can only come from the replay.
        var playedSegment = new ActionSegment(() => log.Add("played"), QueueSegmentInfo.Default);
        queue.AddQueueSegment(playedSegment, insertFront: false);
        Add("current");
        queue.RegenerateSegment();

        // The segment that is playing continues. After it, everything since the check point follows again.
        Assert.Equal(["current", "Action Segment", "current"], queue.RemainingSegments.Select(segment => segment.SegmentName));
    }

    [Fact]
    public void Clearing_the_queue_stops_the_current_segment_and_later_ones_play_as_usual()
    {
        Add("first");
        Add("forgotten");
        // "first" is stopped and "forgotten" is dropped without ever starting. Automatic playing
        // stays in effect, so "second" starts as soon as it is added.
        queue.Clear();
        Assert.False(queue.IsRunningAnySegments.Current);

        Add("second");
        Assert.Equal(["first starts", "first stops", "second starts"], log);
    }

    [Fact]
    public void An_interruption_stops_and_resumes_only_the_concurrent_segments_that_are_still_running()
    {
        // The info of the group decides whether it can be interrupted. The segments inside keep
        // their own, which for "long" is the default value.
        var info = QueueSegmentInfo.Default with { Interruptable = true };
        // The check point finishes as soon as it is started.
        queue.AddQueueSegment(
            new ConcurrentQueueSegments([new CheckPointSegment(priority: 0), new TestSegment("long", log)], info), insertFront: false);
        var urgent = Add("urgent", priority: 1);
        urgent.Finished.Resolve();

        Assert.Equal(["long starts", "long stops", "urgent starts", "long starts"], log);
    }

    [Fact]
    public void A_nested_queue_resumes_after_an_interruption_and_ends_with_its_last_segment()
    {
        // Doesn't play by itself: "a" must wait until the enclosing segment is started.
        var innerQueue = new QueueSystem(autoPlay: false);
        var a = new TestSegment("a", log);
        innerQueue.AddQueueSegment(a, insertFront: false);
        innerQueue.AddQueueSegment(new ActionSegment(() => log.Add("b"), QueueSegmentInfo.Default), insertFront: false);
        var segment = new QueueSystemSegment(innerQueue, "inner", priority: 0, onWillExecute: null);

        segment.StartSegment();
        // Stopping the outer segment stops "a" but keeps it in the inner queue, so the next start
        // plays it again from the beginning. "b" runs only after "a" is resolved, and the outer
        // segment finishes with it.
        segment.StopSegment();
        segment.StartSegment();
        Assert.True(segment.SegmentFinished.IsPending());
        a.Finished.Resolve();
        Assert.Equal(["a starts", "a stops", "a starts", "b"], log);
        Assert.True(segment.SegmentFinished.IsResolved());
    }

    [Fact]
    public void A_failing_segment_is_logged_and_does_not_block_the_queue()
    {
        test.ExpectsErrors = true;
        queue.AddQueueSegment(
            DeferredQueueSegment.FromTask((_, _) => throw new FormatException(), "broken", QueueSegmentInfo.Default, extras: null),
            insertFront: false);
        Add("next");

        Assert.Equal(["next starts"], log);
        Assert.Contains(test.Entries, entry => entry.Error is FormatException);
    }

    [Fact]
    public void A_restarted_segment_waits_only_for_its_new_promise()
    {
        var promises = new List<Deferred>();
        // The function is called on every start, so promises[0] belongs to the first start and
        // promises[1] to the restart.
        var segment = DeferredQueueSegment.FromPromise(
            _ =>
            {
                promises.Add(new());
                return promises[^1];
            }, "work", QueueSegmentInfo.Default, extras: null);

        segment.StartSegment();
        segment.StopSegment();
        segment.StartSegment();
        // This promise was abandoned by the stop, so resolving it must not finish the segment.
        // Rejecting the current one does, and the segment ends as resolved, not as rejected.
        promises[0].Resolve();
        Assert.True(segment.SegmentFinished.IsPending());
        promises[1].Reject(null);
        Assert.True(segment.SegmentFinished.IsResolved());
    }
}
