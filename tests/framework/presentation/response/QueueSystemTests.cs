using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public sealed class QueueSystemTests : IDisposable
{
    readonly TestWorld world = new();
    readonly QueueSystem queue = new(autoPlay: true);
    readonly List<string> log = [];

    public void Dispose() => world.Dispose();

    TestSegment Add(string name, int priority = 0, bool interruptable = false, bool disposable = false, bool insertFront = false)
    {
        var segment = new TestSegment(name, log, new(interruptable, false, disposable, priority));
        queue.AddQueueSegment(segment, insertFront);
        return segment;
    }

    [Fact]
    public void Segments_wait_by_priority_and_then_in_the_order_of_adding()
    {
        queue.Stop();
        Add("1", 1);
        Add("3a", 3);
        Add("2", 2);
        Add("3b", 3);
        Add("3 in front", 3, insertFront: true);

        Assert.Equal(["3 in front", "3a", "3b", "2", "1"], queue.RemainingSegments.Select(segment => segment.SegmentName));
    }

    [Theory]
    [InlineData(false, false, "low starts, low stops, high starts, low starts")]
    [InlineData(true, false, "low starts, low stops, high starts, next starts")]
    [InlineData(false, true, "low starts, low stops, high starts, next starts")]
    public void The_interrupting_segment_plays_next_and_then_the_interrupted_one_unless_it_was_dropped(
        bool disposable, bool finishesWhenStopped, string expected)
    {
        Add("low", interruptable: true, disposable: disposable).FinishesWhenStopped = finishesWhenStopped;
        Add("next");
        var high = Add("high", priority: 1);
        high.Finished.Resolve();

        Assert.Equal(expected, string.Join(", ", log));
        queue.RegenerateSegment();
        Assert.Equal(disposable || finishesWhenStopped, !queue.RemainingSegments.Exists(segment => segment.SegmentName == "low"));
    }

    [Fact]
    public void A_segment_makes_way_as_soon_as_it_may_be_interrupted()
    {
        var low = Add("low");
        Add("high", priority: 1);
        Assert.Equal(["low starts"], log);

        low.IsInterruptable.UpdateValue(true);
        Assert.Equal(["low starts", "low stops", "high starts"], log);
    }

    [Fact]
    public void Handlers_that_add_segments_while_one_ends_neither_stop_it_again_nor_lose_any()
    {
        var first = Add("first", interruptable: true);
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
    public void A_check_point_makes_the_queue_forget_what_can_be_played_again()
    {
        Add("old").Finished.Resolve();
        queue.AddQueueSegment(new CheckPointSegment(0), false);
        var played = new ActionSegment(() => log.Add("played"), QueueSegmentInfo.Default);
        queue.AddQueueSegment(played, false);
        Add("current");
        queue.RegenerateSegment();

        Assert.Equal(["current", "Action Segment", "current"], queue.RemainingSegments.Select(segment => segment.SegmentName));
    }

    [Fact]
    public void A_cleared_queue_stops_its_segment_and_plays_what_comes_next()
    {
        Add("first");
        Add("forgotten");
        queue.Clear();
        Assert.False(queue.IsRunningAnySegments.Current);

        Add("second");
        Assert.Equal(["first starts", "first stops", "second starts"], log);
    }

    [Fact]
    public void Of_segments_side_by_side_only_those_still_running_are_stopped_and_go_on_later()
    {
        var info = QueueSegmentInfo.Default with { Interruptable = true };
        queue.AddQueueSegment(new ConcurrentQueueSegments([new CheckPointSegment(0), new TestSegment("long", log)], info), false);
        var urgent = Add("urgent", priority: 1);
        urgent.Finished.Resolve();

        Assert.Equal(["long starts", "long stops", "urgent starts", "long starts"], log);
    }

    [Fact]
    public void A_queue_in_a_queue_ends_with_its_last_segment_and_goes_on_after_an_interruption()
    {
        var inner = new QueueSystem(autoPlay: false);
        var a = new TestSegment("a", log);
        inner.AddQueueSegment(a, false);
        inner.AddQueueSegment(new ActionSegment(() => log.Add("b"), QueueSegmentInfo.Default), false);
        var segment = new QueueSystemSegment(inner, "inner", 0, null);

        segment.StartSegment();
        segment.StopSegment();
        segment.StartSegment();
        Assert.True(segment.SegmentFinished.IsPending());
        a.Finished.Resolve();
        Assert.Equal(["a starts", "a stops", "a starts", "b"], log);
        Assert.True(segment.SegmentFinished.IsResolved());
    }

    [Fact]
    public void Work_that_fails_is_logged_and_does_not_hold_up_the_queue()
    {
        world.ExpectsErrors = true;
        queue.AddQueueSegment(
            DeferredQueueSegment.FromTask((_, _) => throw new FormatException(), "broken", QueueSegmentInfo.Default, null), false);
        Add("next");

        Assert.Equal(["next starts"], log);
        Assert.Contains(world.Entries, entry => entry.Error is FormatException);
    }

    [Fact]
    public void A_segment_that_starts_again_waits_for_its_new_work_only()
    {
        var works = new List<Deferred>();
        var segment = DeferredQueueSegment.FromPromise(
            _ =>
            {
                works.Add(new());
                return works[^1];
            }, "work", QueueSegmentInfo.Default, null);

        segment.StartSegment();
        segment.StopSegment();
        segment.StartSegment();
        works[0].Resolve();
        Assert.True(segment.SegmentFinished.IsPending());
        works[1].Reject(null);
        Assert.True(segment.SegmentFinished.IsResolved());
    }
}
