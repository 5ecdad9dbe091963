using Vell.Game.Services;

namespace Vell.Game.Battle;

/// <summary>
/// Beside the camera of the fight: as high or low as its picture is on this screen, it always shows the same width of the stage, and the
/// ground at its lower edge. All virtual cameras look through this lens.
/// </summary>
[CallbackOrder(Late = 250)]
public sealed class StageCamera : Component
{
    /// <summary>The part of the way to the fighters' middle that the camera goes along.</summary>
    const float Following = .12f, FollowTime = .5f;
    const float ShakeTime = .2f, ShakesInSecond = 28;

    /// <summary>How much nearer the camera comes to see something great, and in what real time it comes and goes.</summary>
    const float MaxZoom = .16f, ZoomInTime = .12f, ZoomOutTime = 1.6f;
    static readonly float strongestShake = BattleLine.FromPixels(10);

    [Authored] internal VirtualCamera combat = null!;

    /// <summary>They film entrances and exits, where there are such.</summary>
    [Authored] internal VirtualCamera? intro, outro;
    [InjectOptional] readonly VellCharacterBattleManager? fighters;
    [InjectOptional] readonly ContrainResolutionByAspectRatioConfig? limit;
    float followX, height, covered, angle, shake, shakeLeft, shakeTime = ShakeTime, zoomX, zoomTime = ZoomInTime + ZoomOutTime;

    /// <summary>How far the camera is off its place because of a blow.</summary>
    public Vector2 ShakeOffset { get; private set; }

    /// <summary>Lets the whole stage feel a blow.</summary>
    /// <param name="strength">From 0 to 1.</param>
    public void Shake(float strength, float seconds = ShakeTime)
    {
        if (strength * shakeTime >= shake * shakeLeft) (shake, shakeLeft, shakeTime) = (strength, seconds, seconds);
    }

    /// <summary>Comes nearer for a moment, whatever the speed of time.</summary>
    /// <param name="x">In the plane of the fighters.</param>
    public void ZoomIn(float x) => (zoomX, zoomTime) = (x, 0);

    protected override void LateFrame()
    {
        if (Get<Camera>() is not { Aspect: > 0 } camera) return;
        float seen = StageView.Width / camera.Aspect;
        float above = (World.Screen.Height - SafeAreaController.Usable(World, limit).Top) / World.Screen.PixelsPerUnit;
        if (seen != height || above != covered) Fit(seen, above);
        if (World.Time.Delta > 0) followX += (Following * Middle() - followX) * (1 - MathF.Exp(-World.Time.Delta / FollowTime));
        ShakeOffset = UpdateShake();
        float close = UpdateZoom();
        combat.FieldOfView = angle * (1 - close);
        // The ground stays at the lower edge.
        combat.Transform.LocalPosition = new(followX + zoomX * close + ShakeOffset.X, height * (1 - close) / 2 - StageView.Ground + ShakeOffset.Y, -StageView.Distance);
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

    void Fit(float seen, float above)
    {
        (height, covered) = (seen, above);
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
