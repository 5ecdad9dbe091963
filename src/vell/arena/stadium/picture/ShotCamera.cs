using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>The subject that a shot keeps in the middle of the picture.</summary>
public enum ShotTarget
{
    Ring,
    Both,
    Left,
    Right,
}

/// <summary>One setting of the camera. A zoom of 1 shows the whole ring.</summary>
/// <param name="EndZoom">The zoom at the end of the shot. 0 to keep the same zoom.</param>
public sealed record CameraShot(ShotTarget Target, float Zoom = 1, float EndZoom = 0);

/// <summary>Films the ring as the tracks of the current shot say, or all of it while there is no shot.</summary>
[CallbackOrder(Late = 260)]
public sealed class ShotCamera : Component
{
    /// <summary>In seconds: about how long the camera takes to reach its subject.</summary>
    const float FollowTime = .12f;

    /// <summary>In seconds. Slower than the blows follow each other: if the camera moved in and out with each of them, the bright floor would flicker.</summary>
    const float ZoomTime = .5f;

    /// <summary>Distance from the feet of the filmed aliens to the middle of the picture.</summary>
    static readonly float heightAboveFeet = BattleLine.FromPixels(200);

    /// <summary>Room in the picture for half an alien at each side.</summary>
    static readonly float roomForBoth = BattleLine.FromPixels(420);

    [Authored] internal VirtualCamera virtualCamera = null!;
    [Authored] internal StageCamera stage = null!;
    IBoutViewInfo? bout;
    CameraShot? currentShot;
    Vector2 position;
    float wantedZoom = 1, zoom = 1;
    bool isCut = true;

    /// <summary>Whether the shot is filmed from the far side of the ring.</summary>
    public bool IsOnOtherSide { get; private set; }

    /// <summary>Sets the bout whose aliens the following shots show.</summary>
    public void Film(IBoutViewInfo bout) => this.bout = bout;

    /// <param name="shot">The camera cuts to this shot, unless it shows both aliens and the previous one did, too.</param>
    /// <param name="time">The progress of the shot, between 0 and 1.</param>
    public void Show(CameraShot shot, bool isOnOtherSide, float time)
    {
        isCut |= shot != currentShot && !(ShowsBoth(shot) && ShowsBoth(currentShot));
        (currentShot, IsOnOtherSide) = (shot, isOnOtherSide);
        wantedZoom = float.Lerp(shot.Zoom, shot.EndZoom > 0 ? shot.EndZoom : shot.Zoom, Ease.InOut.Apply(time));
    }

    /// <summary>Ends the current shot and shows the whole ring.</summary>
    public void ShowAll()
    {
        (currentShot, wantedZoom, isCut, IsOnOtherSide) = (null, 1, true, false);
    }

    protected override void LateFrame()
    {
        if (Get<Camera>() is not { Aspect: > 0 } camera) return;
        var (left, right) = (GetPosition(bout?.LeftTork), GetPosition(bout?.RightTork));
        zoom = isCut ? wantedZoom : zoom + (wantedZoom - zoom) * (1 - MathF.Exp(-World.Time.Delta / ZoomTime));
        // Limits the zoom, so that neither of the two aliens is cut off.
        if (ShowsBoth(currentShot)) zoom = MathF.Max(1, MathF.Min(zoom, StageView.Width / (MathF.Abs(left.X - right.X) + roomForBoth)));
        float wholeHeight = StageView.Width / camera.Aspect, height = wholeHeight / zoom, width = StageView.Width / zoom;
        var goal = currentShot?.Target switch
        {
            ShotTarget.Left => left,
            ShotTarget.Right => right,
            ShotTarget.Both => (left + right) / 2,
            _ => default,
        };
        float fraction = isCut ? 1 : 1 - MathF.Exp(-World.Time.Delta / FollowTime);
        isCut = false;
        position += (goal - position) * fraction;
        float maxX = MathF.Max(0, RingProjection.HalfWidth - width / 2), minY = height / 2 - StageView.Ground;
        float x = Math.Clamp(position.X, -maxX, maxX), y = Math.Clamp(position.Y, minY, minY + MathF.Max(0, wholeHeight - height));
        virtualCamera.FieldOfView = 2 * MathF.Atan(height / 2 / StageView.Distance) * 180 / MathF.PI;
        virtualCamera.Transform.LocalPosition = new(x + stage.ShakeOffset.X, y + stage.ShakeOffset.Y, -StageView.Distance);
    }

    static bool ShowsBoth(CameraShot? shot) => shot?.Target is ShotTarget.Both or ShotTarget.Ring;

    Vector2 GetPosition(TorkAnimationRig? rig)
    {
        if (!rig.IsAlive()) return default;
        var feet = RingProjection.Project(rig.Transform.Position, IsOnOtherSide);
        return new(feet.X, feet.Y + heightAboveFeet);
    }
}
