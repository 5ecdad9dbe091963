/*
 * Checks how a CameraRig moves the camera it is attached to: blending between virtual cameras, and
 * framing a group of targets. The constructor gives each test a new world with a screen 500 wide
 * and 1000 high, and a camera with a rig. The rig does its work while the world is stepped. The
 * tests therefore change the setup first, then step, and only then read the camera.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Drawing;

public sealed class CameraRigTests : IDisposable
{
    readonly TestWorld test = new();
    readonly Camera camera;

    public CameraRigTests()
    {
        test.World.Screen = new(500, 1000);
        camera = test.Add<Camera>("Camera");
        camera.Object.Add<CameraRig>();
    }

    /// <summary>
    /// xUnit calls this after each test, as it creates a new instance of the class for each one.
    /// </summary>
    public void Dispose() => test.Dispose();

    [Fact]
    public void The_camera_blends_to_the_virtual_camera_with_the_highest_priority()
    {
        var first = AddVirtualCamera(x: 0, priority: 1);
        var second = AddVirtualCamera(x: 10, priority: 0);
        test.Step();
        Assert.Equal(0, camera.Transform.Position.X);

        (first.Priority, second.Priority, second.FieldOfView) = (0, 1, 30);
        // This step only starts the blend: the camera is still exactly at 0 after it, so the half
        // second below counts from here.
        test.Step();
        Assert.Equal(0, camera.Transform.Position.X);
        // The blend takes a second. The first camera's field of view is 60 degrees.
        test.RunSeconds(.5);
        // Half of the blend is over, so x is midway between 0 and 10 and the field of view midway
        // between 60 and 30.
        Assert.Equal(5, camera.Transform.Position.X, .01f);
        Assert.Equal(45, camera.FieldOfView, .1f);

        // An interrupted blend continues from the camera's current position.
        second.Enabled = false;
        // With the second camera disabled, only the first is left to choose, and the rig has to
        // turn back to x = 0. Starting from the second camera's place instead would make the view
        // jump to 10.
        test.Step();
        Assert.Equal(5, camera.Transform.Position.X, .3f);
        // Longer than a whole blend, so the camera must have arrived exactly.
        test.RunSeconds(1.1);
        Assert.Equal(0, camera.Transform.Position.X);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_target_group_fits_into_the_view_at_the_chosen_place_on_the_screen(bool isOrthographic)
    {
        camera.IsOrthographic = isOrthographic;
        var framing = AddVirtualCamera(x: 0, priority: 0).Object.Add<CameraFraming>();
        // Turned round, because the framing has to follow the camera's own axes.
        framing.Transform.LocalEulerAngles = new(0, 180, 0);
        var group = framing.Group = test.Add<CameraTargetGroup>("Group");
        group.Targets = [AddTarget(x: 10, radius: 1), AddTarget(x: 50, radius: 3)];
        // The radius widens the group on both sides: it reaches from 9 to 53, is 44 wide and has
        // its centre at 31.
        const float Left = 10 - 1, Right = 50 + 3, Center = (Left + Right) / 2;
        framing.ScreenX = .4f;
        float expectedX = .4f * test.World.Screen.Width;
        test.Step();

        Assert.Equal(expectedX, camera.WorldToScreen(new(Center, 0, 0)).X, .1f);
        // The size of the view depends on the distance in a perspective view, so it is measured at
        // the depth of the group, which WorldToScreen returns as Z.
        float visibleWidth = camera.SizeAt(camera.WorldToScreen(new(Center, 0, 0)).Z).X;
        // GroupSize is the share of the view that the group fills: at .5, the 44 units would need
        // a view 88 wide.
        Assert.Equal((Right - Left) / framing.GroupSize, visibleWidth, .01f);

        // Targets without weight and destroyed targets are ignored.
        group.Targets[0].Weight = 0;
        test.RunSeconds(4);
        // Only the target at x = 50 counts now, and the four seconds give the camera time to
        // settle on it.
        Assert.Equal(expectedX, camera.WorldToScreen(new(50, 0, 0)).X, .1f);
        // Now no target is left, as one has no weight and the other is destroyed. The camera then
        // has to stay where it is.
        group.Targets[1].Transform!.Object.Destroy();
        var position = camera.Transform.Position;
        test.Step(2);
        Assert.Equal(position, camera.Transform.Position);
    }

    VirtualCamera AddVirtualCamera(float x, int priority) => test.Add<VirtualCamera>("Virtual", virtualCamera =>
    {
        virtualCamera.Priority = priority;
        virtualCamera.Transform.LocalPosition = new(x, 0, -10);
    });

    CameraTargetGroup.Target AddTarget(float x, float radius)
    {
        var node = test.Scene.Create("Target");
        node.Transform.LocalPosition = new(x, 0, 0);
        return new() { Transform = node.Transform, Radius = radius };
    }
}
