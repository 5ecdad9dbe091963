/*
 * Plays timelines in a test world and checks which clip weights reach a track. Each test gives a
 * director an asset whose root track is a Recorder, starts it, moves its time by whole frames or
 * by hand, and compares the texts that the Recorder has collected.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Animation;

public sealed class TimelineTests
{
    // The expected mixes list the weights of both clips after 0, 1.5, 3 and 4.5 seconds. The timeline lasts 3 seconds.
    [Theory]
    [InlineData(TimelineWrap.Hold, "a:1 b:0,a:0.5 b:0.5,a:0 b:1,a:0 b:1", 3, true)]
    [InlineData(TimelineWrap.None, "a:1 b:0,a:0.5 b:0.5,a:0 b:1", 0, false)]
    [InlineData(TimelineWrap.Loop, "a:1 b:0,a:0.5 b:0.5,a:1 b:0,a:0.5 b:0.5", 1.5, true)]
    public void Overlapping_clips_blend_and_the_wrap_mode_decides_what_happens_at_the_end(TimelineWrap wrap, string expected, double time, bool isRunning)
    {
        using var test = new TestWorld();
        var track = new Recorder("Track");
        track.Clips.AddRange([new("a", start: 0, duration: 2), new("b", start: 1, duration: 2)]);
        var director = test.Add<TimelineDirector>();
        director.Wrap = wrap;
        director.Asset = new("Test") { RootTracks = { track } };
        // Otherwise the long frames would be shortened.
        test.World.Time.MaximumDelta = 2;

        director.Play();
        // Three frames end at 1.5, 3 and 4.5 seconds, so the mix at 0 comes from starting the
        // director. With Loop, 4.5 seconds lie 1.5 seconds into the second round, halfway through
        // the overlap from 1 to 2.
        test.Step(3, seconds: 1.5);

        Assert.Equal(expected, string.Join(",", track.Mixes));
        Assert.Equal((time, isRunning), (director.Time, director.IsRunning));
    }

    [Fact]
    public void The_last_clip_is_held_even_if_rounding_ends_it_just_before_the_timeline()
    {
        using var test = new TestWorld();
        var track = new Recorder("Track");
        // The clip ends at about 3.4, but 3.4f is about 3.4000001, so the end of the timeline lies
        // just behind the clip.
        track.Clips.Add(new("a", start: 2.6, duration: 3.4 - 2.6));
        var director = test.Add<TimelineDirector>();
        (director.Wrap, director.Asset) = (TimelineWrap.Hold, new("Test") { RootTracks = { track }, FixedDuration = 3.4f });
        director.Play();
        director.Time = director.Duration;
        director.Evaluate();
        Assert.Equal("a:1", track.Mixes[^1]);
    }

    sealed class Recorder(string name) : TimelineTrack(name)
    {
        public readonly List<string> Mixes = [];

        /// <summary>
        /// The weights become text at once because a span can't be stored. The invariant format
        /// keeps "0.5" from becoming "0,5" in some cultures.
        /// </summary>
        protected internal override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs) =>
            Mixes.Add(string.Join(" ", inputs.ToArray().Select(input => FormattableString.Invariant($"{input.Clip.DisplayName}:{input.Weight}"))));
    }
}
