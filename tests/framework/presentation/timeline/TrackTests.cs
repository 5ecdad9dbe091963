using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public class TrackTests
{
    // Each path takes 3 seconds from 2 to 8, the second one in the negative direction. Their clips overlap from 2 to 3 seconds.
    [Theory]
    [InlineData(0, 2)]
    [InlineData(1.5, 5)]
    [InlineData(2.9, -3.8)]
    public void A_transform_follows_the_path_of_the_clip_with_the_highest_weight(double time, float expectedX)
    {
        using var test = new TestWorld();
        var track = new CameraPathFollowTrack("Follow")
        {
            Clips = { new("First", start: 0, duration: 3, data: "way"), new("Second", start: 2, duration: 3, data: "back") },
        };
        var target = test.Scene.Create("Moved").Transform;
        var director = test.Add<TimelineDirector>("Director", director => director.Asset = new("Test") { RootTracks = { track } });
        director.SetReference("way", new StraightPath(direction: 1));
        director.SetReference("back", new StraightPath(direction: -1));
        director.Bind(track, target);
        director.Time = time;
        director.Play();

        Assert.Equal(expectedX, target.Position.X, .001);
    }

    sealed class StraightPath(int direction) : ICameraPath
    {
        public float MinPosition => 2;
        public float MaxPosition => 8;
        public Vector3 Evaluate(float position) => new(position * direction, 0, 0);
    }
}
