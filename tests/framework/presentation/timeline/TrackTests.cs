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
    public void A_transform_goes_along_the_path_of_the_strongest_clip(double time, float expected)
    {
        var track = new CameraPathFollowTrack("Follow") { Clips = { new("First", 0, 3, "way"), new("Second", 2, 3, "back") } };
        var moved = world.Scene.Create("Moved").Transform;
        var director = world.Add<TimelineDirector>("Director", director => director.Asset = new("Test") { RootTracks = { track } });
        director.SetReference("way", new Way(1));
        director.SetReference("back", new Way(-1));
        director.Bind(track, moved);
        director.Time = time;
        director.Play();

        Assert.Equal(expected, moved.Position.X, .001);
    }

    sealed class Way(int direction) : ICameraPath
    {
        public float MinPosition => 2;
        public float MaxPosition => 8;
        public Vector3 Evaluate(float position) => new(position * direction, 0, 0);
    }
}
