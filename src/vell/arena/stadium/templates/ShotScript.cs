using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>Writes the timeline of a view; all times are in seconds from its beginning.</summary>
sealed class ShotScript
{
    readonly LogicSequencerTrack hits = new("Hits");
    readonly ShotCameraTrack left = new(ShotPlayback.LeftCamera), right = new(ShotPlayback.RightCamera);
    readonly BattleLinePositionTrack places = new("Places");
    readonly RiderPoseTrack leftPoses = new("Left"), rightPoses = new("Right");
    readonly AnimationTrack movements = new("Movements");
    readonly TimeDilationTrack speed = new("Speed");

    public ShotScript(string name, float length) => Timeline = new(name)
    {
        FixedDuration = length,
        RootTracks = { hits, places, movements, leftPoses, rightPoses, left, right, speed },
    };

    public TimelineAsset Timeline { get; }

    /// <summary>From here to the next setting.</summary>
    public ShotScript Film(double from, double to, ShotTarget target, float zoom = 1, float endZoom = 0)
    {
        var shot = new CameraShot(target, zoom, endZoom);
        left.Clips.Add(new("Shot", from, to - from, shot));
        right.Clips.Add(new("Shot", from, to - from, shot));
        return this;
    }

    /// <summary>Where the aliens of the battle line are; ranges that overlap lead over to each other.</summary>
    public ShotScript Stand(double from, double to, BattleLinePositionBehaviour places)
    {
        this.places.Clips.Add(new("Places", from, to - from, places));
        return this;
    }

    public ShotScript Act(double at, bool isLeft, string animation, bool strikes = false)
    {
        (isLeft ? leftPoses : rightPoses).Clips.Add(new(animation, at, .1, new RiderPose(isLeft, animation, strikes)));
        return this;
    }

    /// <summary>A part that the fight waits for, or has repeated.</summary>
    public ShotScript Hit(double from, double to)
    {
        hits.Clips.Add(new("Hit", from, to - from, new LogicSequencerBehaviour()));
        return this;
    }

    /// <summary>A state of the view's animator.</summary>
    public ShotScript Move(double from, double to, string state)
    {
        movements.Clips.Add(new(state, from, to - from, state));
        return this;
    }

    public ShotScript Slow(double from, double to, float timeScale)
    {
        speed.Clips.Add(new("Slow", from, to - from, new TimeDilationConfig(.05f, 0, timeScale, Priority: 1)));
        return this;
    }
}
