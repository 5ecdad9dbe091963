using Vell.Game.Services;

namespace Vell.Game.Battle;

/// <summary>
/// Fits all cameras of the fight to the shape of their picture: whatever its height, it shows the same width of the stage, and the ground at its
/// lower edge. Belongs on the object of the real camera.
/// </summary>
[CallbackOrder(Late = 250)]
public sealed class StageCamera : Component
{
    /// <summary>How far the camera follows the middle between the fighters, between 0 and 1.</summary>
    const float Following = .12f, FollowTime = .5f;
    const float ShakeTime = .2f, ShakesInSecond = 28;

    /// <summary>By which share the camera zooms in on an important moment, and how many seconds of real time it takes to zoom in and out.</summary>
    const float MaxZoom = .16f, ZoomInTime = .12f, ZoomOutTime = 1.6f;
    static readonly float strongestShake = BattleLine.FromPixels(10);

    [Authored] internal VirtualCamera combat = null!;

    /// <summary>The cameras of the intro and the outro, if there are any.</summary>
    [Authored] internal VirtualCamera? intro, outro;
    [InjectOptional] readonly VellCharacterBattleManager? fighters;
    [InjectOptional] readonly ContrainResolutionByAspectRatioConfig? limit;
    float followX, height, covered, angle, shake, shakeLeft, shakeTime = ShakeTime, zoomX, zoomTime = ZoomInTime + ZoomOutTime;

    /// <summary>How far the camera is currently displaced by <see cref="Shake"/>.</summary>
    public Vector2 ShakeOffset { get; private set; }

    /// <summary>Shakes the camera.</summary>
    /// <param name="strength">From 0 to 1.</param>
    public void Shake(float strength, float seconds = ShakeTime)
    {
        if (strength * shakeTime >= shake * shakeLeft) (shake, shakeLeft, shakeTime) = (strength, seconds, seconds);
    }

    /// <summary>Zooms in for a moment. Slow motion doesn't affect this.</summary>
    /// <param name="x">The place to zoom in on, in the plane of the fighters.</param>
    public void ZoomIn(float x) => (zoomX, zoomTime) = (x, 0);

    protected override void LateFrame()
    {
        if (Get<Camera>() is not { Aspect: > 0 } camera) return;
        float visibleHeight = StageView.Width / camera.Aspect;
        float coveredHeight = (World.Screen.Height - SafeAreaController.GetUsableArea(World, limit).Top) / World.Screen.PixelsPerUnit;
        if (visibleHeight != height || coveredHeight != covered) Fit(visibleHeight, coveredHeight);
        if (World.Time.Delta > 0) followX += (Following * Middle() - followX) * (1 - MathF.Exp(-World.Time.Delta / FollowTime));
        ShakeOffset = UpdateShake();
        float zoom = UpdateZoom();
        combat.FieldOfView = angle * (1 - zoom);
        // Keeps the ground at the lower edge.
        combat.Transform.LocalPosition = new(followX + zoomX * zoom + ShakeOffset.X, height * (1 - zoom) / 2 - StageView.Ground + ShakeOffset.Y, -StageView.Distance);
    }

    float UpdateZoom()
    {
        if (zoomTime >= ZoomInTime + ZoomOutTime) return 0;
        zoomTime += World.Time.UnscaledDelta;
        return MaxZoom * (zoomTime < ZoomInTime ? Ease.Out.Apply(zoomTime / ZoomInTime) : 1 - Ease.InOut.Apply((zoomTime - ZoomInTime) / ZoomOutTime));
    }

    Vector2 UpdateShake()
    {
        if (shakeLeft <= 0) return default;
        shakeLeft -= World.Time.Delta;
        float size = shake * strongestShake * MathF.Max(0, shakeLeft / shakeTime);
        float turn = shakeLeft * ShakesInSecond * MathF.Tau;
        return new(MathF.Sin(turn) * size, MathF.Cos(turn * .7f) * size * .6f);
    }

    void Fit(float visibleHeight, float coveredHeight)
    {
        (height, covered) = (visibleHeight, coveredHeight);
        angle = 2 * MathF.Atan(height / 2 / StageView.Distance) * 180 / MathF.PI;
        combat.FieldOfView = angle;
        foreach (var framing in (VirtualCamera?[])[intro, outro])
        {
            if (framing == null) continue;
            framing.FieldOfView = angle;
            (framing.Framing!.ScreenY, framing.Framing.MinDistance) = (StageView.Ground / height, StageView.GetMinCameraDistance(height, covered));
        }
    }

    float Middle()
    {
        if (fighters == null || !fighters.LeftActive) return 0;
        return (PlaceOf(Side.Left) + PlaceOf(Side.Right)) / 2;
    }

    float PlaceOf(Side side) =>
        fighters!.GetActiveForSide(side)?.Get<FighterPicture>() is { } picture ? Math.Clamp(picture.Feet.X, -StageView.Width / 2, StageView.Width / 2) : 0;
}
