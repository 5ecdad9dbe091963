namespace Vell.Arena;

/// <summary>An animation that an alien plays in a shot.</summary>
/// <param name="Animation">An animation of the alien's figure.</param>
/// <param name="ShowsClash">Whether the aliens collide, which shows a star and sparks between them.</param>
public sealed record RiderPose(bool IsLeft, string Animation, bool ShowsClash = false);

/// <summary>Makes the aliens of the bound view play their animations, at the beginning of each clip.</summary>
public sealed class RiderPoseTrack(string name) : TimelineTrack(name)
{
    readonly Dictionary<TimelineDirector, TimelineClip?> currentClips = [];

    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
    {
        if (bound is not TorkActivatableView view) return;
        TimelineClip? currentClip = null;
        foreach (var input in inputs)
            if (input.Weight > 0) currentClip = input.Clip;
        if (currentClip == currentClips.GetValueOrDefault(director)) return;
        currentClips[director] = currentClip;
        if (currentClip?.Data is not RiderPose pose) return;
        var rig = (pose.IsLeft ? view.LeftTorkContainer : view.RightTorkContainer).TorkRig;
        rig.IfAlive()?.GetInChildren<SaucerRider>()?.PlayPose(pose);
    }

    protected override void Ended(TimelineDirector director, object? bound) => currentClips.Remove(director);
}
