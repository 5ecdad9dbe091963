using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>What a shot keeps in the middle.</summary>
public enum ShotTarget
{
    Ring,
    Both,
    Left,
    Right,
}

/// <summary>One setting of the camera. Zoom 1 shows the whole ring.</summary>
public sealed record CameraShot(ShotTarget Target, float Zoom = 1, float EndZoom = 0);

/// <summary>Films the ring as the tracks of the running shot say, and as a whole while none does.</summary>
[CallbackOrder(Late = 260)]
public sealed class ShotCamera : Component
{
    const float FollowTime = .12f;

    /// <summary>Slower than blows follow each other: a camera that came and went with each would have the bright floor flicker.</summary>
    const float ZoomTime = .5f;

    /// <summary>From the feet of those who are filmed to the middle of the picture.</summary>
    static readonly float overTheFeet = BattleLine.FromPixels(200);

    /// <summary>Of the picture, for half an alien at each side.</summary>
    static readonly float roomForBoth = BattleLine.FromPixels(420);

    [Authored] internal VirtualCamera lens = null!;
    [Authored] internal StageCamera stage = null!;
    IBoutViewInfo? bout;
    CameraShot? current;
    Vector2 place;
    float wantedZoom = 1, zoom = 1;
    bool isCut = true;

    /// <summary>The shot is told from the far side of the ring.</summary>
    public bool IsOnOtherSide { get; private set; }

    /// <summary>Whom the following shots are about.</summary>
    public void Film(IBoutViewInfo bout) => this.bout = bout;

    /// <param name="shot">It is cut to, unless it shows both aliens as the one before did.</param>
    /// <param name="time">From 0 to 1.</param>
    public void Show(CameraShot shot, bool isOnOtherSide, float time)
    {
        isCut |= shot != current && !(ShowsBoth(shot) && ShowsBoth(current));
        (current, IsOnOtherSide) = (shot, isOnOtherSide);
        wantedZoom = float.Lerp(shot.Zoom, shot.EndZoom > 0 ? shot.EndZoom : shot.Zoom, Ease.InOut.Apply(time));
    }

    /// <summary>Nobody films any more.</summary>
    public void ShowAll()
    {
        (current, wantedZoom, isCut, IsOnOtherSide) = (null, 1, true, false);
    }

    protected override void LateFrame()
    {
        if (Get<Camera>() is not { Aspect: > 0 } camera) return;
        var (left, right) = (PlaceOf(bout?.LeftTork), PlaceOf(bout?.RightTork));
        zoom = isCut ? wantedZoom : zoom + (wantedZoom - zoom) * (1 - MathF.Exp(-World.Time.Delta / ZoomTime));
        // However near it is, neither of two is cut off.
        if (ShowsBoth(current)) zoom = MathF.Max(1, MathF.Min(zoom, StageView.Width / (MathF.Abs(left.X - right.X) + roomForBoth)));
        float whole = StageView.Width / camera.Aspect, height = whole / zoom, width = StageView.Width / zoom;
        var goal = current?.Target switch
        {
            ShotTarget.Left => left,
            ShotTarget.Right => right,
            ShotTarget.Both => (left + right) / 2,
            _ => default,
        };
        float part = isCut ? 1 : 1 - MathF.Exp(-World.Time.Delta / FollowTime);
        isCut = false;
        place += (goal - place) * part;
        float room = MathF.Max(0, BowlProjection.HalfWidth - width / 2), lowest = height / 2 - StageView.Ground;
        float x = Math.Clamp(place.X, -room, room), y = Math.Clamp(place.Y, lowest, lowest + MathF.Max(0, whole - height));
        lens.FieldOfView = 2 * MathF.Atan(height / 2 / StageView.Distance) * 180 / MathF.PI;
        lens.Transform.LocalPosition = new(x + stage.ShakeOffset.X, y + stage.ShakeOffset.Y, -StageView.Distance);
    }

    static bool ShowsBoth(CameraShot? shot) => shot?.Target is ShotTarget.Both or ShotTarget.Ring;

    Vector2 PlaceOf(TorkAnimationRig? rig)
    {
        if (!rig.IsAlive()) return default;
        var feet = BowlProjection.PlaceOf(rig.Transform.Position, IsOnOtherSide);
        return new(feet.X, feet.Y + overTheFeet);
    }
}
