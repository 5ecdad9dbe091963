using Kestra.Vantrel.CameraTools;
using Vell.Engine.Testing;
using Vell.Framework.Presentation;
using CameraConfig = Kestra.Vantrel.CameraTools.CameraConfig;
using CameraConfigDimension = Kestra.Vantrel.CameraTools.CameraConfigDimension;

namespace Vell.Framework.Tests.Presentation;

public sealed class CameraTests : IDisposable
{
    static readonly CameraConfigDimension Slow = new(.3f, 0);

    readonly TestWorld test = new();
    readonly Camera camera;
    readonly CameraHandler handler;

    public CameraTests()
    {
        test.World.Screen = new(500, 1000);
        camera = test.Add<Camera>("Camera");
        test.Scene.Container.Install<CameraToolsInstaller>();
        handler = test.Scene.Container.Resolve<ICameraHandlerSource>().CameraHandler!;
    }

    public void Dispose() => test.Dispose();

    [Theory]
    [InlineData(2, 2)]          // wider than the screen: the width decides
    [InlineData(.25f, .4850713f)]
    public void The_whole_target_area_fits_into_the_view_of_the_camera(float aspect, float halfHeight)
    {
        float diagonal = aspect == 2 ? MathF.Sqrt(5) : 1;
        Request(new(new(1, 2, 3), new(0, 90, 0), aspect, diagonal));
        test.Step();

        AssertNear(new(1 - halfHeight / MathF.Tan(MathF.PI / 6), 2, 3), camera.Transform.Position);
        AssertNear(Vector3.UnitX, camera.Transform.Forward);
        Assert.Equal(halfHeight, camera.OrthographicSize, .0001f);
        Assert.True(handler.CameraPositionMatchesTarget);
    }

    [Fact]
    public void The_target_and_smoothing_of_the_camera_may_come_from_different_requests()
    {
        var first = Request(At(0), 1, new() { Move = Slow });
        test.Step();
        var second = Request(At(10), 2);
        test.Step();
        Assert.InRange(camera.Transform.Position.X, .001f, 2);

        first.Finish();
        test.Step();
        Assert.Equal(10, camera.Transform.Position.X);

        second.Finish();
        Request(At(-5), 1);
        test.Step();
        Assert.Equal(-5, camera.Transform.Position.X);
    }

    [Fact]
    public void Camera_smoothing_can_continue_while_the_game_is_paused()
    {
        var handle = Request(At(0));
        test.Step();
        test.World.Time.Scale = 0;
        (handle.Config, handle.Target) = (new CameraConfig { Move = Slow }, At(10).Source());
        test.Step();
        Assert.Equal(0, camera.Transform.Position.X);

        handle.Config = new CameraConfig { Move = Slow, IgnoreTimeScaling = true };
        test.RunSeconds(3);
        Assert.Equal(10, camera.Transform.Position.X, .01f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_view_does_not_jump_when_a_lower_camera_layer_moves(bool lowerLayerPreservesView)
    {
        var below = Request(new(default, new(30, 0, 0), 1, 1), 0, new() { ShiftBeneathSubsequentLayers = lowerLayerPreservesView });
        var above = Request(new(new(3, 0, 0), new(10, 50, 20), 1, 1), 0, null, 5);
        test.Step();
        var (position, rotation) = (camera.Transform.Position, camera.Transform.Rotation);

        above.Config = new CameraConfig { Move = Slow, Rotate = Slow, Zoom = Slow, AdjustToPreviousLayers = !lowerLayerPreservesView };
        below.Target = new CameraTargetInfo(new(0, 7, 0), new(0, 80, 0), 1, 4).Source();
        handler.UpdatePositionAndRotation(0, 0);
        AssertNear(position, camera.Transform.Position);
        Assert.Equal(0, Angles.Between(rotation, camera.Transform.Rotation), .05f);
    }

    [Fact]
    public void A_camera_jump_reaches_its_target_even_if_a_layer_adjusts_to_lower_ones()
    {
        var below = Request(At(0));
        Request(At(3), 0, new() { Move = Slow, Rotate = Slow, Zoom = Slow, AdjustToPreviousLayers = true }, 5);
        handler.JumpToDestination();
        below.Target = At(100).Source();
        handler.JumpToDestination();

        Assert.Equal(3, camera.Transform.Position.X, .001f);
        Assert.True(handler.CameraIsCloseEnough(.01f, .01f));
    }

    [Fact]
    public void A_shifted_camera_layer_reaches_its_target_immediately_while_the_view_eases_there()
    {
        var smooth = new CameraConfig { Move = Slow, Rotate = Slow, Zoom = Slow, AdjustToPreviousLayers = true };
        var below = Request(At(0), 0, smooth);
        Request(new(default, default, 0, 0, IsAdditive: true), 0, smooth, 5);
        handler.JumpToDestination();
        below.Target = At(10).Source();
        handler.ShiftToDestination();

        Assert.Equal(10, handler.BaseSimulation.SimFocalPosition.X);
        Assert.Equal(0, camera.Transform.Position.X, .001f);
        test.RunSeconds(4);
        Assert.Equal(10, camera.Transform.Position.X, .01f);

        handler.ShiftTo(At(-10), 5);
        Assert.Equal(10, camera.Transform.Position.X, .01f);
    }

    [Fact]
    public void A_chase_camera_jumps_to_its_target_only_the_first_time_it_is_enabled()
    {
        var chaser = new Chaser { Info = At(5) };
        var chase = test.Scene.Container.Resolve<ChaseCamera.Factory>()
            .Create(test.Scene.Create("Chaser"), chaser, test.Scene.Container.Resolve<ICameraHandlerSource>());
        test.Step();
        Assert.Equal(5, camera.Transform.Position.X);

        chase.Enabled = false;
        Assert.Null(handler.CurrentTargetInfo);
        chaser.Info = At(20);
        chase.Enabled = true;
        test.Step();
        Assert.InRange(camera.Transform.Position.X, 5, 10);
    }

    [Fact]
    public void The_camera_is_moved_by_the_offset_with_the_highest_priority()
    {
        Request(At(100));
        var offsets = test.Scene.Container.Instantiator.Create<CameraOffsetManager>();
        var weak = offsets.RequestOffset(new(1, 0, 0), 1);
        var strong = offsets.RequestOffset(new(2, 0, 0), 2);
        test.Step();
        Assert.Equal(102, camera.Transform.Position.X);
        strong.Finish();
        test.Step();
        Assert.Equal(101, camera.Transform.Position.X);
        offsets.Enabled = false;
        test.Step();
        Assert.Equal(100, camera.Transform.Position.X);
        Assert.False(weak.IsFinished);
    }

    /// <summary>Expects the radius a quarter of a second into the shakes. Timed ones last a second, continuous ones don't end.</summary>
    [Theory]
    [InlineData(1, 0, .335f * .75f)]
    [InlineData(2, 0, .335f * .75f * 1.5f)]
    [InlineData(0, 1, 1)]
    public void Timed_camera_shakes_fade_and_each_additional_one_adds_less(int timedShakes, int continuousShakes, float radius)
    {
        Request(At(100));
        CameraShakeInstaller.Install(test.Scene.Container, 100);
        var shaker = test.Scene.Container.Resolve<CameraShakeManager>();
        test.Step();
        for (int i = 0; i < timedShakes; i++) shaker.Shake(.3f, 1);
        for (int i = 0; i < continuousShakes; i++) shaker.RequestContinuousShake(1);

        test.RunSeconds(14 / 60d);
        test.World.Random.SetNextDraws(.5f, 0);      // straight to the right
        test.Step();
        Assert.Equal(100 + radius, camera.Transform.Position.X, .002f);
        // A shake doesn't move the target, so the camera is away from it by the radius.
        Assert.Equal(radius, handler.DistanceToTarget, .002f);

        test.RunSeconds(1.1);
        Assert.Equal(timedShakes > 0, camera.Transform.Position.X == 100);
    }

    [Fact]
    public void A_camera_target_takes_its_position_and_size_from_a_UI_rectangle()
    {
        var node = test.Scene.Create("Rect");
        var rect = node.GetOrCreateRect();
        (rect.SizeDelta, rect.LocalPosition) = (new(200, 100), new(7, 0, 0));
        var target = node.Add<UiRectCameraTarget>();
        target.Initialize();

        Assert.Equal((2, new Vector3(7, 0, 0)), (target.TargetInfo.CaptureAspect, target.TargetInfo.CapturePosition));
        Assert.Equal(MathF.Sqrt(50000), target.TargetInfo.CaptureDiagonal, .01f);
        rect.LocalScale = new(2, 1, 1);
        Assert.Equal(4, CameraUtility.GetTargetInfo(rect.Rect, rect).CaptureAspect);
        target.SetRectTarget(null);
        Assert.True(target.TargetInfo.IsAdditive);
    }

    [Fact]
    public void A_camera_request_of_a_UI_rectangle_goes_to_its_numbered_layer_even_if_that_is_0()
    {
        Request(At(50));
        var node = test.Scene.Create("Rect");
        node.GetOrCreateRect();
        var config = node.Add<Vell.Framework.Presentation.CameraConfig>();
        test.Scene.Container.Instantiator.AddComponent<UiRectCameraOverrideHandle>(node).cameraConfig = config;
        var other = test.Scene.Create("Other").GetOrCreateRect();
        other.LocalPosition = new(8, 0, 0);
        node.Get<UiRectCameraOverrideHandle>()!.SetRectTarget(other);
        test.Step();

        Assert.NotNull(handler.GetOffsetLayer(0).CurrentTargetInfoSource);
        Assert.Equal(8, camera.Transform.Position.X);
    }

    CameraOverrideHandle Request(CameraTargetInfo info, float priority = 0, CameraConfig? config = null, int? layer = null)
    {
        var handle = layer is { } number ? handler.RequestOffsetOverride(number) : handler.RequestOverride();
        (handle.Priority, handle.Target, handle.Config) = (priority, info.Source(), config);
        return handle;
    }

    static CameraTargetInfo At(float x) => new(new(x, 0, 0), default, 1, 1);

    static void AssertNear(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < .001f, $"{expected} - {actual}");

    sealed class Chaser : IChaseCameraConfig, ICameraTargetInfoSource
    {
        public CameraTargetInfo Info;
        public ICameraConfig HandleConfig { get; } = new CameraConfig { Move = Slow };
        public ICameraTargetInfoSource Target => this;
        public CameraTargetInfo TargetInfo => Info;
        public bool JumpToOnStart => true;
        public float Priority => 0;
        public int? OffsetLayer => null;
    }
}

static class CameraTestExtensions
{
    public static ICameraTargetInfoSource Source(this CameraTargetInfo info) => new CameraTargetInfoSource { TargetInfo = info };
}
