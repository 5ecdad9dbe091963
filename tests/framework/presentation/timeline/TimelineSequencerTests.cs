using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public sealed class TimelineSequencerTests : IDisposable
{
    readonly TestWorld world = new();
    readonly Timeline timeline = new("Test") { RootTracks = { new LogicSequencerTrack("Logic") }, FixedDuration = 5 };
    TimelineSequencer sequencer = null!;

    public TimelineSequencerTests() => timeline.RootTracks[0].Clips.AddRange([Sequence("a", 0, 1), Sequence("b", 1, 1), Sequence("c", 3, 1)]);

    string Current => sequencer.CurrentLogicSequence.Current?.Id ?? "-";
    double Time => Math.Round(sequencer.Director!.Time, 3);

    public void Dispose() => world.Dispose();

    static TimelineClip Sequence(string id, double start, double duration) =>
        new(id, start, duration, new LogicSequencerBehaviour { LogicIdentifier = id });

    void Play(TimelineWrap? wrap = null, float rate = 1)
    {
        var holder = world.Scene.Create("Timeline");
        holder.Add<TimelineDirector>(director => director.Asset = timeline);
        world.Scene.Container.Bind<TimelineSequencer.Config>().ToInstance(new() { WrapMode = wrap, PlaybackRate = rate });
        sequencer = world.Scene.Container.Instantiator.AddComponent<TimelineSequencer>(holder);
        sequencer.PlayFromStart();
    }

    void Pass(double seconds) => world.RunSeconds(seconds, .1);

    [Theory]
    [InlineData(TimelineWrap.Hold, true)]
    [InlineData(TimelineWrap.None, false)]
    public void Promises_for_a_sequence_resolve_when_the_play_head_reaches_its_beginning_and_end(TimelineWrap wrap, bool staysAtEnd)
    {
        Play(wrap);
        var begin = sequencer.RequestPromiseOnBegin(1);
        var complete = sequencer.RequestPromiseOnComplete(1);
        var end = sequencer.RequestPromiseOnComplete();
        Assert.Same(begin, sequencer.RequestPromiseOnBegin(1));

        Pass(1.5);
        Assert.Equal(("b", true, false), (Current, begin.IsResolved(), complete.IsResolved()));
        Pass(1);
        Assert.Equal(("-", true), (Current, complete.IsResolved()));
        Assert.False(end.IsResolved());
        Pass(3);
        Assert.Equal((true, staysAtEnd), (end.IsResolved(), sequencer.Director!.IsRunning));
    }

    [Fact]
    public void A_pause_at_the_start_of_a_sequence_stops_exactly_there_until_it_is_released()
    {
        Play(rate: 1.7f);
        var pause = sequencer.RequestPauseAtStartOf(1);
        var end = sequencer.RequestPromiseOnComplete();
        Pass(9);
        Assert.Equal(("b", 1d, false), (Current, Time, end.IsResolved()));

        pause.Finish();
        Pass(.5);
        Assert.InRange(Time, 1.1, 1.9);
        Pass(5);
        Assert.True(end.IsResolved());
    }

    [Fact]
    public void A_looped_sequence_repeats_until_its_loop_is_released()
    {
        Play();
        var loop = sequencer.RequestLoop(1);
        Pass(2.3);
        Assert.Equal(("b", 1.3), (Current, Time));
        loop.Finish();
        Pass(1);
        Assert.Equal(2.3, Time);
    }

    [Fact]
    public void A_pause_at_the_start_of_a_looping_timeline_takes_effect_in_the_next_pass()
    {
        Play(TimelineWrap.Loop);
        Pass(1.5);
        sequencer.RequestPauseAtStartOf(0);
        Pass(6);
        Assert.Equal(("a", 0d), (Current, Time));

        // Starting from another sequence ignores the pause.
        sequencer.PlayFromSequence(2, .5);
        Pass(.2);
        Assert.Equal(("c", 3.7), (Current, Time));
    }

    [Fact]
    public void Restarting_a_sequence_when_it_completes_keeps_the_next_one_from_beginning()
    {
        Play();
        sequencer.RequestPromiseOnComplete(0).Done(_ => sequencer.PlayFromSequence(0));
        var next = sequencer.RequestPromiseOnBegin(1);
        Pass(1.2);
        Assert.Equal(("a", false), (Current, next.IsResolved()));
        Pass(1);
        Assert.True(next.IsResolved());
    }

    [Theory]
    [InlineData("destroyed")]
    [InlineData("another timeline")]
    public void Promises_of_a_destroyed_or_replaced_timeline_are_rejected(string reason)
    {
        Play();
        IPromise[] promises = [sequencer.RequestPromiseOnBegin(2), sequencer.RequestPromiseOnComplete()];
        if (reason == "destroyed") sequencer.Object.DestroyNow();
        else sequencer.CurrentTimeline = new("Other");
        Assert.All(promises, promise => Assert.True(promise.IsRejected()));
    }

    [Fact]
    public void Stopping_a_timeline_ends_its_pauses_and_rejects_its_promises()
    {
        Play();
        var pause = sequencer.RequestPauseAtStartOf(1);
        var begin = sequencer.RequestPromiseOnBegin(2);
        sequencer.Stop();

        Assert.True(pause.IsFinished);
        Assert.Equal("Stopped", Assert.IsType<OperationCanceledException>(begin.Error).Message);
        Assert.Throws<ArgumentOutOfRangeException>(() => sequencer.RequestLoop(3));
    }
}
