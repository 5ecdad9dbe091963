using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

/// <summary>Tests a timeline of 5 seconds with the sequences a (0 to 1), b (1 to 2) and c (3 to 4). They are requested by index, from 0.</summary>
public sealed class TimelineSequencerTests : IDisposable
{
    readonly TestWorld test = new();
    readonly Timeline timeline = new("Test") { RootTracks = { new LogicSequencerTrack("Logic") }, FixedDuration = 5 };
    TimelineSequencer sequencer = null!;

    public TimelineSequencerTests() =>
        timeline.RootTracks[0].Clips.AddRange([CreateSequence("a", start: 0), CreateSequence("b", start: 1), CreateSequence("c", start: 3)]);

    /// <summary>The current sequence, or "-" between two of them.</summary>
    string CurrentSequence => sequencer.CurrentLogicSequence.Current?.Id ?? "-";
    double Time => Math.Round(sequencer.Director!.Time, 3);

    public void Dispose() => test.Dispose();

    static TimelineClip CreateSequence(string id, double start) =>
        new(id, start, duration: 1, new LogicSequencerBehaviour { LogicIdentifier = id });

    void Play(TimelineWrap? wrap = null, float rate = 1)
    {
        var holder = test.Scene.Create("Timeline");
        holder.Add<TimelineDirector>(director => director.Asset = timeline);
        test.Scene.Container.Bind<TimelineSequencer.Config>().ToInstance(new() { WrapMode = wrap, PlaybackRate = rate });
        sequencer = test.Scene.Container.Instantiator.AddComponent<TimelineSequencer>(holder);
        sequencer.PlayFromStart();
    }

    void Pass(double seconds) => test.RunSeconds(seconds, frame: .1);

    [Theory]
    [InlineData(TimelineWrap.Hold, true)]
    [InlineData(TimelineWrap.None, false)]
    public void Promises_for_a_sequence_resolve_when_the_play_head_reaches_its_beginning_and_end(TimelineWrap wrap, bool staysAtEnd)
    {
        Play(wrap);
        var beginOfB = sequencer.RequestPromiseOnBegin(1);
        var endOfB = sequencer.RequestPromiseOnComplete(1);
        var endOfTimeline = sequencer.RequestPromiseOnComplete();
        Assert.Same(beginOfB, sequencer.RequestPromiseOnBegin(1));

        Pass(1.5);
        Assert.Equal("b", CurrentSequence);
        Assert.True(beginOfB.IsResolved());
        Assert.True(endOfB.IsPending());
        Pass(1);
        Assert.Equal("-", CurrentSequence);
        Assert.True(endOfB.IsResolved());
        Assert.True(endOfTimeline.IsPending());
        Pass(3);
        Assert.True(endOfTimeline.IsResolved());
        Assert.Equal(staysAtEnd, sequencer.Director!.IsRunning);
    }

    [Fact]
    public void A_pause_at_the_start_of_a_sequence_stops_exactly_there_until_it_is_released()
    {
        // At this rate, no frame begins exactly at the start of the sequence.
        Play(rate: 1.7f);
        var pause = sequencer.RequestPauseAtStartOf(1);
        var endOfTimeline = sequencer.RequestPromiseOnComplete();
        Pass(9);
        Assert.Equal(("b", 1d), (CurrentSequence, Time));
        Assert.True(endOfTimeline.IsPending());

        pause.Finish();
        Pass(.5);
        Assert.InRange(Time, 1.1, 1.9);
        Pass(5);
        Assert.True(endOfTimeline.IsResolved());
    }

    [Fact]
    public void A_looped_sequence_repeats_until_its_loop_is_released()
    {
        Play();
        var loop = sequencer.RequestLoop(1);
        Pass(2.3);
        Assert.Equal(("b", 1.3), (CurrentSequence, Time));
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
        Assert.Equal(("a", 0d), (CurrentSequence, Time));

        // Starting from another sequence ignores the pause.
        sequencer.PlayFromSequence(2, normalizedTimeInSequence: .5);
        Pass(.2);
        Assert.Equal(("c", 3 + .5 + .2), (CurrentSequence, Time));
    }

    [Fact]
    public void Restarting_a_sequence_when_it_completes_keeps_the_next_one_from_beginning()
    {
        Play();
        sequencer.RequestPromiseOnComplete(0).Done(_ => sequencer.PlayFromSequence(0));
        var beginOfB = sequencer.RequestPromiseOnBegin(1);
        Pass(1.2);
        Assert.Equal("a", CurrentSequence);
        Assert.True(beginOfB.IsPending());
        Pass(1);
        Assert.True(beginOfB.IsResolved());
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
        var beginOfC = sequencer.RequestPromiseOnBegin(2);
        sequencer.Stop();

        Assert.True(pause.IsFinished);
        Assert.Equal("Stopped", Assert.IsType<OperationCanceledException>(beginOfC.Error).Message);
        // There are only the sequences 0 to 2.
        Assert.Throws<ArgumentOutOfRangeException>(() => sequencer.RequestLoop(3));
    }
}
