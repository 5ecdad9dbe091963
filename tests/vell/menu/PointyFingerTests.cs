using Kestra.Vantrel;

namespace Vell.Tests.Menu;

public sealed class PointyFingerTests : IDisposable
{
    readonly TestServiceScene scene = new();
    readonly Camera camera;

    public PointyFingerTests()
    {
        scene.Test.World.Screen = new(1125, 2202);
        camera = Camera.Main!;
    }

    public void Dispose() => scene.Dispose();

    PointyFinger Point(params Vector3[] places) => scene.Services.Resolve<PointyFinger.Factory>().Create(places, camera, loop: true, layer: 5);

    static Vector2 Round(Vector3 place) => new(MathF.Round(place.X), MathF.Round(place.Y));

    [Fact]
    public void The_pointing_finger_stays_at_its_place_until_it_is_ended()
    {
        var finger = Point(new Vector3(1125 / 2f + 100, 1101 - 50, 0));
        scene.Test.RunSeconds(2);
        Assert.Equal((new(100, -50), 5), (Round(finger.pointyFingerRect.LocalPosition), finger.depthHandler.Layer));

        finger.EndPointyFinger();
        Assert.True(finger.EndPromise.IsResolved());
        scene.Test.RunSeconds(.5);
        Assert.False(finger.IsAlive());
    }

    [Fact]
    public void The_pointing_finger_moves_from_the_first_place_to_the_last_and_starts_over()
    {
        var finger = Point(new(562.5f, 1101, 0), new(762.5f, 1101, 0));
        scene.Test.RunSeconds(.9);
        Assert.Equal(0, Round(finger.pointyFingerRect.LocalPosition).X);
        scene.Test.RunSeconds(.7);
        Assert.InRange(finger.pointyFingerRect.LocalPosition.X, 80, 140);
        scene.Test.RunSeconds(1);
        Assert.Equal(200, Round(finger.pointyFingerRect.LocalPosition).X);
        scene.Test.RunSeconds(1.2);
        Assert.Equal(0, Round(finger.pointyFingerRect.LocalPosition).X);

        finger.Object.Destroy();
        scene.Test.Step();
        Assert.True(finger.EndPromise.IsRejected());
    }

    [Fact]
    public void The_pointing_finger_finds_its_place_again_after_the_window_was_resized()
    {
        Vector3 place = new(562.5f, 1101, 0);
        var finger = scene.Services.Resolve<PointyFinger.Factory>().Create(new PointyFinger.Config(camera, [place], Loop: true, Layer: 5) { RecalculateCoordinates = () => [place] });
        scene.Test.RunSeconds(2);
        scene.Test.World.Screen = new(1125, 1600);
        scene.Test.Step();
        // The layout needs a frame to adapt to the new size.
        place = new(562.5f, 800 + 50, 0);
        scene.Test.Step(2);
        Assert.Equal(place, Assert.Single(finger.ScreenCoordinates));
        Assert.True(Round(finger.pointyFingerRect.LocalPosition).Y > 0);
    }
}
