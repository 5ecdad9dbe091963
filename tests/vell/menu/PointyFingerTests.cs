using Kestra.Vantrel;

namespace Vell.Tests.Menu;

public sealed class PointyFingerTests : IDisposable
{
    const int ScreenWidth = 1125, ScreenHeight = 2202;

    /// <summary>The depth layer in which the finger is drawn.</summary>
    const int Layer = 5;

    /// <summary>In pixels from the lower left corner. The finger's local position counts from here.</summary>
    const float CenterX = ScreenWidth / 2f, CenterY = ScreenHeight / 2f;

    readonly TestServiceScene scene = new();
    readonly Camera camera;

    public PointyFingerTests()
    {
        scene.Test.World.Screen = new(ScreenWidth, ScreenHeight);
        camera = Camera.Main!;
    }

    public void Dispose() => scene.Dispose();

    PointyFinger Point(params Vector3[] places) => scene.Services.Resolve<PointyFinger.Factory>().Create(places, camera, loop: true, Layer);

    static Vector2 Round(Vector3 place) => new(MathF.Round(place.X), MathF.Round(place.Y));

    [Fact]
    public void The_pointing_finger_stays_at_its_place_until_it_is_ended()
    {
        var finger = Point(new Vector3(CenterX + 100, CenterY - 50, 0));
        scene.Test.RunSeconds(2);
        Assert.Equal((new(100, -50), Layer), (Round(finger.pointyFingerRect.LocalPosition), finger.depthHandler.Layer));

        finger.EndPointyFinger();
        Assert.True(finger.EndPromise.IsResolved());
        scene.Test.RunSeconds(.5);
        Assert.False(finger.IsAlive());
    }

    [Fact]
    public void The_pointing_finger_moves_from_the_first_place_to_the_last_and_starts_over()
    {
        // The finger waits for a second at each end. It takes a second to the last place and half a second back.
        var finger = Point(new(CenterX, CenterY, 0), new(CenterX + 200, CenterY, 0));
        scene.Test.RunSeconds(.9);
        Assert.Equal(0, Round(finger.pointyFingerRect.LocalPosition).X);
        scene.Test.RunSeconds(.7);
        // About halfway.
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
    public void The_pointing_finger_moves_to_the_new_place_of_its_target_after_the_window_was_resized()
    {
        Vector3 place = new(CenterX, CenterY, 0);
        var finger = scene.Services.Resolve<PointyFinger.Factory>().Create(new PointyFinger.Config(camera, [place], Loop: true, Layer) { RecalculateCoordinates = () => [place] });
        scene.Test.RunSeconds(2);
        const int LowerScreenHeight = 1600;
        scene.Test.World.Screen = new(ScreenWidth, LowerScreenHeight);
        scene.Test.Step();
        // The finger asks for the new place one frame after the resize, because the layout needs that frame to adapt.
        place = new(CenterX, LowerScreenHeight / 2 + 50, 0);
        scene.Test.Step(2);
        Assert.Equal(place, Assert.Single(finger.ScreenCoordinates));
        Assert.True(Round(finger.pointyFingerRect.LocalPosition).Y > 0);
    }
}
