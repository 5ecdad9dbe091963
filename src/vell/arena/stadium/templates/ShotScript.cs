using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>Builds the timeline of a view. All times are in seconds from its beginning.</summary>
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

    public Timeline Timeline { get; }

    /// <summary>Adds a camera setting, which lasts until the next one.</summary>
    public ShotScript Film(double from, double to, ShotTarget target, float zoom = 1, float endZoom = 0)
    {
        var shot = new CameraShot(target, zoom, endZoom);
        left.Clips.Add(new("Shot", from, to - from, shot));
        right.Clips.Add(new("Shot", from, to - from, shot));
        return this;
    }

    /// <summary>Adds positions of the aliens on the battle line. Overlapping periods blend into each other.</summary>
    public ShotScript Stand(double from, double to, BattleLinePositionBehaviour places)
    {
        this.places.Clips.Add(new("Places", from, to - from, places));
        return this;
    }

    public ShotScript Act(double start, bool isLeft, string animation, bool strikes = false)
    {
        (isLeft ? leftPoses : rightPoses).Clips.Add(new(animation, start, .1, new RiderPose(isLeft, animation, strikes)));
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
        speed.Clips.Add(new("Slow", from, to - from, new TimeDilationConfig(.05f, 0, timeScale, Priority: 1)));
        return this;
    }
}
