using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public sealed class TrackTests : IDisposable
{
    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(0, 2)]
    [InlineData(1.5, 5)]
    [InlineData(2.9, -3.8)]
    public void A_transform_follows_the_path_of_the_clip_with_the_highest_weight(double time, float expected)
    {
        var track = new CameraPathFollowTrack("Follow") { Clips = { new("First", 0, 3, "way"), new("Second", 2, 3, "back") } };
        var target = world.Scene.Create("Moved").Transform;
        var director = world.Add<TimelineDirector>("Director", director => director.Asset = new("Test") { RootTracks = { track } });
        director.SetReference("way", new Way(1));
        director.SetReference("back", new Way(-1));
        director.Bind(track, target);
        director.Time = time;
        director.Play();

        Assert.Equal(expected, target.Position.X, .001);
    }

    sealed class Way(int direction) : ICameraPath
    {
        public float MinPosition => 2;
        public float MaxPosition => 8;
        public Vector3 Evaluate(float position) => new(position * direction, 0, 0);
    }
}
