using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>Builds the timeline of a view. All times are in seconds from its beginning.</summary>
sealed class ShotScript
{
    readonly LogicSequencerTrack hits = new("Hits");

    // The same camera settings twice: one track films normal shots, the other one shots from the other side.
    readonly ShotCameraTrack leftCamera = new(ShotPlayback.LeftCamera), rightCamera = new(ShotPlayback.RightCamera);
    readonly BattleLinePositionTrack positions = new("Places");
    readonly RiderPoseTrack leftPoses = new("Left"), rightPoses = new("Right");
    readonly AnimationTrack movements = new("Movements");
    readonly TimeDilationTrack speed = new("Speed");

    public ShotScript(string name, float length) => Timeline = new(name)
    {
        FixedDuration = length,
        RootTracks = { hits, positions, movements, leftPoses, rightPoses, leftCamera, rightCamera, speed },
    };

    public Timeline Timeline { get; }

    /// <summary>Adds a camera setting, which lasts until the next one.</summary>
    public ShotScript Film(double from, double to, ShotTarget target, float zoom = 1, float endZoom = 0)
    {
        var shot = new CameraShot(target, zoom, endZoom);
        leftCamera.Clips.Add(new("Shot", from, to - from, shot));
        rightCamera.Clips.Add(new("Shot", from, to - from, shot));
        return this;
    }

    /// <summary>Adds positions of the aliens on the battle line. Overlapping periods blend into each other.</summary>
    public ShotScript Stand(double from, double to, BattleLinePositionBehaviour positions)
    {
        this.positions.Clips.Add(new("Places", from, to - from, positions));
        return this;
    }

    /// <summary>Makes an alien play an animation.</summary>
    /// <param name="showsClash">Whether the aliens collide, which shows a star and sparks between them.</param>
    public ShotScript Act(double start, bool isLeft, string animation, bool showsClash = false)
    {
        // Only the start of the clip matters: the animation then plays to its end.
        (isLeft ? leftPoses : rightPoses).Clips.Add(new(animation, start, .1, new RiderPose(isLeft, animation, showsClash)));
        return this;
    }

    /// <summary>Adds a part that the fight can wait for, or repeat.</summary>
    public ShotScript Hit(double from, double to)
    {
        hits.Clips.Add(new("Hit", from, to - from, new LogicSequencerBehaviour()));
        return this;
    }

    /// <summary>Plays a state of the view's animator during this time.</summary>
    public ShotScript Move(double from, double to, string state)
    {
        movements.Clips.Add(new(state, from, to - from, state));
        return this;
    }

    public ShotScript Slow(double from, double to, float timeScale)
    {
        speed.Clips.Add(new("Slow", from, to - from, new TimeDilationConfig(SmoothTime: .05f, MaxVelocity: 0, timeScale, Priority: 1)));
        return this;
    }
}
