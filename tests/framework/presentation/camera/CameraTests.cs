using Kestra.Vantrel.CameraTools;
using Vell.Engine.Testing;
using Vell.Framework.Presentation;
// Vell.Framework.Presentation has components with the same names, which hold authored values.
using CameraConfig = Kestra.Vantrel.CameraTools.CameraConfig;
using CameraConfigDimension = Kestra.Vantrel.CameraTools.CameraConfigDimension;

namespace Vell.Framework.Tests.Presentation;

public sealed class CameraTests : IDisposable
{
    /// <summary>A maximum velocity of 0 means no limit.</summary>
    static readonly CameraConfigDimension Slow = new(SmoothTime: .3f, MaxVelocity: 0);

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
    [InlineData(2, 1, 2)]         // wider than the screen, whose height is twice its width: the view must be 4 high to be 2 wide
    [InlineData(1, 4, 2)]
    public void The_whole_target_area_fits_into_the_view_of_the_camera(float width, float height, float halfHeight)
    {
        var target = new CameraTargetInfo(
            CapturePosition: new(1, 2, 3), CaptureEulers: new(0, 90, 0), CaptureAspect: width / height, CaptureDiagonal: new Vector2(width, height).Length());
        Request(target);
        test.Step();

        // The field of view is 60 degrees, half of it on either side.
        float distance = halfHeight / MathF.Tan(MathF.PI / 6);
        AssertNear(new(1 - distance, 2, 3), camera.Transform.Position);
        AssertNear(Vector3.UnitX, camera.Transform.Forward);
        Assert.Equal(halfHeight, camera.OrthographicSize, .0001f);
        Assert.True(handler.CameraPositionMatchesTarget);
    }

    [Fact]
    public void The_target_and_smoothing_of_the_camera_may_come_from_different_requests()
    {
        // The second request has no configuration, so that of the first one still applies.
        var first = Request(At(0), priority: 1, new() { Move = Slow });
        test.Step();
        var second = Request(At(10), priority: 2);
        test.Step();
        Assert.InRange(camera.Transform.Position.X, .001f, 2);

        // Without any configuration, the camera moves at once.
        first.Finish();
        test.Step();
        Assert.Equal(10, camera.Transform.Position.X);

        second.Finish();
        Request(At(-5), priority: 1);
        test.Step();
        Assert.Equal(-5, camera.Transform.Position.X);
    }

    [Fact]
    public void Camera_smoothing_can_continue_while_the_game_is_paused()
    {
        var handle = Request(At(0));
        test.Step();
        test.World.Time.Scale = 0;
        (handle.Config, handle.Target) = (new CameraConfig { Move = Slow }, At(10).ToSource());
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
        // Either of the two layers can be configured to keep the view.
        var below = Request(
            new(default, CaptureEulers: new(30, 0, 0), CaptureAspect: 1, CaptureDiagonal: 1),
            config: new() { ShiftBeneathSubsequentLayers = lowerLayerPreservesView });
        var above = Request(new(new(3, 0, 0), CaptureEulers: new(10, 50, 20), CaptureAspect: 1, CaptureDiagonal: 1), layer: 5);
        test.Step();
        var (position, rotation) = (camera.Transform.Position, camera.Transform.Rotation);

        above.Config = new CameraConfig { Move = Slow, Rotate = Slow, Zoom = Slow, AdjustToPreviousLayers = !lowerLayerPreservesView };
        below.Target = new CameraTargetInfo(new(0, 7, 0), CaptureEulers: new(0, 80, 0), CaptureAspect: 1, CaptureDiagonal: 4).ToSource();
        handler.UpdatePositionAndRotation(deltaTime: 0, unscaledDeltaTime: 0);
        AssertNear(position, camera.Transform.Position);
        Assert.Equal(0, Angles.Between(rotation, camera.Transform.Rotation), .05f);
    }

    [Fact]
    public void A_camera_jump_reaches_its_target_even_if_a_layer_adjusts_to_lower_ones()
    {
        var below = Request(At(0));
        Request(At(3), config: new() { Move = Slow, Rotate = Slow, Zoom = Slow, AdjustToPreviousLayers = true }, layer: 5);
        handler.JumpToDestination();
        below.Target = At(100).ToSource();
        handler.JumpToDestination();

        Assert.Equal(3, camera.Transform.Position.X, .001f);
        Assert.True(handler.CameraIsCloseEnough(allowableDistance: .01f, allowableAngle: .01f));
    }

    [Fact]
    public void A_shifted_camera_layer_reaches_its_target_immediately_while_the_view_eases_there()
    {
        var smooth = new CameraConfig { Move = Slow, Rotate = Slow, Zoom = Slow, AdjustToPreviousLayers = true };
        var below = Request(At(0), config: smooth);
        // An empty additive target leaves the position to the layer below.
        Request(new(default, default, CaptureAspect: 0, CaptureDiagonal: 0, IsAdditive: true), config: smooth, layer: 5);
        handler.JumpToDestination();
        below.Target = At(10).ToSource();
        handler.ShiftToDestination();

        Assert.Equal(10, handler.BaseSimulation.SimFocalPosition.X);
        Assert.Equal(0, camera.Transform.Position.X, .001f);
        test.RunSeconds(4);
        Assert.Equal(10, camera.Transform.Position.X, .01f);

        // Shifting a numbered layer doesn't move the view at once either.
        handler.ShiftTo(At(-10), layer: 5);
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
        // The second time, the camera moves there smoothly.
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
        var lowPriorityOffset = offsets.RequestOffset(new(1, 0, 0), priority: 1);
        var highPriorityOffset = offsets.RequestOffset(new(2, 0, 0), priority: 2);
        test.Step();
        Assert.Equal(100 + 2, camera.Transform.Position.X);
        highPriorityOffset.Finish();
        test.Step();
        Assert.Equal(100 + 1, camera.Transform.Position.X);
        offsets.Enabled = false;
        test.Step();
        Assert.Equal(100, camera.Transform.Position.X);
        Assert.False(lowPriorityOffset.IsFinished);
    }

    /// <summary>The radius of a shake with intensity 0.3. It lies between .05 for intensity 0 and 1 for intensity 1.</summary>
    const float ShakeRadius = .05f + (1 - .05f) * .3f;

    /// <summary>
    /// Expects the radius a quarter of a second into the shakes. Timed ones last a second, so they have faded to 75%; continuous ones have full
    /// intensity and don't end. Each time the number of equal shakes doubles, half the strength of a single one is added: two are 1.5 times as
    /// strong as one, and four twice as strong.
    /// </summary>
    [Theory]
    [InlineData(1, 0, ShakeRadius * .75f)]
    [InlineData(2, 0, ShakeRadius * .75f * 1.5f)]
    [InlineData(0, 1, 1)]
    public void Timed_camera_shakes_fade_and_each_additional_one_adds_less(int timedShakes, int continuousShakes, float radius)
    {
        Request(At(100));
        CameraShakeInstaller.Install(test.Scene.Container, offsetLayer: 100);
        var shaker = test.Scene.Container.Resolve<CameraShakeManager>();
        test.Step();
        for (int i = 0; i < timedShakes; i++) shaker.Shake(normalizedIntensity: .3f, durationSeconds: 1);
        for (int i = 0; i < continuousShakes; i++) shaker.RequestContinuousShake(normalizedIntensity: 1);

        // The next frame, the 15th, is the one after a quarter of a second.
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

        Assert.Equal((200 / 100, new Vector3(7, 0, 0)), (target.TargetInfo.CaptureAspect, target.TargetInfo.CapturePosition));
        Assert.Equal(new Vector2(200, 100).Length(), target.TargetInfo.CaptureDiagonal, .01f);
        rect.LocalScale = new(2, 1, 1);
        Assert.Equal(4, CameraUtility.GetTargetInfo(rect.Rect, rect).CaptureAspect);
        // Without a rectangle, the target doesn't move the camera.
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

        // 0 is the default layer of the component. It lies above the base layer.
        Assert.NotNull(handler.GetOffsetLayer(0).CurrentTargetInfoSource);
        Assert.Equal(8, camera.Transform.Position.X);
    }

    /// <param name="layer">A numbered layer, whose target replaces that of the layers below unless it is additive. Null for the base layer.</param>
    CameraOverrideHandle Request(CameraTargetInfo info, float priority = 0, CameraConfig? config = null, int? layer = null)
    {
        var handle = layer is { } number ? handler.RequestOffsetOverride(number) : handler.RequestOverride();
        (handle.Priority, handle.Target, handle.Config) = (priority, info.ToSource(), config);
        return handle;
    }

    static CameraTargetInfo At(float x) => new(new(x, 0, 0), default, CaptureAspect: 1, CaptureDiagonal: 1);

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
    public static ICameraTargetInfoSource ToSource(this CameraTargetInfo info) => new CameraTargetInfoSource { TargetInfo = info };
}
