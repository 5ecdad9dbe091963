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

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_camera_blends_to_the_virtual_camera_with_the_highest_priority()
    {
        var first = AddVirtual(0, 1);
        var second = AddVirtual(10, 0);
        test.Step();
        Assert.Equal(0, camera.Transform.Position.X);

        (first.Priority, second.Priority, second.FieldOfView) = (0, 1, 30);
        test.Step();
        Assert.Equal(0, camera.Transform.Position.X);
        test.RunSeconds(.5);
        Assert.Equal(5, camera.Transform.Position.X, .01f);
        Assert.Equal(45, camera.FieldOfView, .1f);

        // An interrupted blend continues from the camera's current position.
        second.Enabled = false;
        test.Step();
        Assert.Equal(5, camera.Transform.Position.X, .3f);
        test.RunSeconds(1.1);
        Assert.Equal(0, camera.Transform.Position.X);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_target_group_fits_into_the_view_at_the_chosen_place_on_the_screen(bool isOrthographic)
    {
        camera.IsOrthographic = isOrthographic;
        var framing = AddVirtual(0, 0).Object.Add<CameraFraming>();
        framing.Transform.LocalEulerAngles = new(0, 180, 0);
        var group = framing.Group = test.Add<CameraTargetGroup>("Group");
        group.Targets = [AddTarget(10, 1), AddTarget(50, 3)];
        framing.ScreenX = .4f;
        test.Step();

        Assert.Equal(.4f * 500, camera.WorldToScreen(new(31, 0, 0)).X, .1f);
        float visibleWidth = camera.SizeAt(camera.WorldToScreen(new(31, 0, 0)).Z).X;
        Assert.Equal(44 / .8f, visibleWidth, .01f);

        // Targets without weight and destroyed targets are ignored.
        group.Targets[0].Weight = 0;
        test.RunSeconds(4);
        Assert.Equal(.4f * 500, camera.WorldToScreen(new(50, 0, 0)).X, .1f);
        group.Targets[1].Transform!.Object.Destroy();
        var position = camera.Transform.Position;
        test.Step(2);
        Assert.Equal(position, camera.Transform.Position);
    }

    VirtualCamera AddVirtual(float x, int priority) => test.Add<VirtualCamera>("Virtual", virtualCamera =>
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
