using Vell.Game.Services;

namespace Vell.Game.Battle;

/// <summary>
/// Fits all cameras of the fight to the shape of their picture: whatever its height, it shows the same width of the stage, and the ground at its
/// lower edge. Belongs on the object of the real camera. Runs after the fighters' pictures and before that camera.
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
    [InjectOptional] readonly ContrainResolutionByAspectRatioConfig? aspectRatioLimit;
    float followX, fieldOfView, shakeStrength, shakeTimeLeft, shakeTime = ShakeTime;

    /// <summary>The place to zoom in on, and for how many seconds the camera has been zooming in and out.</summary>
    float zoomX, zoomTime = ZoomInTime + ZoomOutTime;

    /// <summary>The screen to which the cameras are fitted: its height in units, and the part that the device hides at the top, in pixels of the art kit.</summary>
    float fittedHeight, fittedCoveredHeight;

    /// <summary>How far the camera is currently displaced by <see cref="Shake"/>.</summary>
    public Vector2 ShakeOffset { get; private set; }

    /// <summary>Shakes the camera.</summary>
    /// <param name="strength">From 0 to 1.</param>
    public void Shake(float strength, float seconds = ShakeTime)
    {
        if (strength * shakeTime >= shakeStrength * shakeTimeLeft) (shakeStrength, shakeTimeLeft, shakeTime) = (strength, seconds, seconds);
    }

    /// <summary>Zooms in for a moment. Slow motion doesn't affect this.</summary>
    /// <param name="x">The place to zoom in on, in the plane of the fighters.</param>
    public void ZoomIn(float x) => (zoomX, zoomTime) = (x, 0);

    protected override void LateFrame()
    {
        if (Get<Camera>() is not { Aspect: > 0 } camera) return;
        float visibleHeight = StageView.Width / camera.Aspect;
        float coveredHeight = (World.Screen.Height - SafeAreaController.GetUsableArea(World, aspectRatioLimit).Top) / World.Screen.PixelsPerUnit;
        if (visibleHeight != fittedHeight || coveredHeight != fittedCoveredHeight) Fit(visibleHeight, coveredHeight);
        if (World.Time.Delta > 0) followX += (Following * GetMiddleX() - followX) * (1 - MathF.Exp(-World.Time.Delta / FollowTime));
        ShakeOffset = UpdateShake();
        float zoom = UpdateZoom();
        combat.FieldOfView = fieldOfView * (1 - zoom);
        // Keeps the ground at the lower edge.
        combat.Transform.LocalPosition = new(followX + zoomX * zoom + ShakeOffset.X, fittedHeight * (1 - zoom) / 2 - StageView.Ground + ShakeOffset.Y, -StageView.Distance);
    }

    float UpdateZoom()
    {
        if (zoomTime >= ZoomInTime + ZoomOutTime) return 0;
        zoomTime += World.Time.UnscaledDelta;
        return MaxZoom * (zoomTime < ZoomInTime ? Ease.Out.Apply(zoomTime / ZoomInTime) : 1 - Ease.InOut.Apply((zoomTime - ZoomInTime) / ZoomOutTime));
    }

    Vector2 UpdateShake()
    {
        if (shakeTimeLeft <= 0) return default;
        shakeTimeLeft -= World.Time.Delta;
        float size = shakeStrength * strongestShake * MathF.Max(0, shakeTimeLeft / shakeTime);
        float phase = shakeTimeLeft * ShakesInSecond * MathF.Tau;
        return new(MathF.Sin(phase) * size, MathF.Cos(phase * .7f) * size * .6f);
    }

    void Fit(float visibleHeight, float coveredHeight)
    {
        (fittedHeight, fittedCoveredHeight) = (visibleHeight, coveredHeight);
        fieldOfView = 2 * MathF.Atan(fittedHeight / 2 / StageView.Distance) * 180 / MathF.PI;
        combat.FieldOfView = fieldOfView;
        foreach (var framing in (VirtualCamera?[])[intro, outro])
        {
            if (framing == null) continue;
            framing.FieldOfView = fieldOfView;
            (framing.Framing!.ScreenY, framing.Framing.MinDistance) = (StageView.Ground / fittedHeight, StageView.GetMinCameraDistance(fittedHeight, fittedCoveredHeight));
        }
    }

    float GetMiddleX()
    {
        if (fighters == null || !fighters.LeftActive) return 0;
        return (GetFighterX(Side.Left) + GetFighterX(Side.Right)) / 2;
    }

    float GetFighterX(Side side) =>
        fighters!.GetActiveForSide(side)?.Get<FighterPicture>() is { } picture ? Math.Clamp(picture.Feet.X, -StageView.Width / 2, StageView.Width / 2) : 0;
}
