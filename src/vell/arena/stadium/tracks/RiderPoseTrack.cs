namespace Vell.Arena;

/// <summary>What an alien does in a shot.</summary>
/// <param name="Animation">Of the figure.</param>
/// <param name="Strikes">The aliens clash.</param>
public sealed record RiderPose(bool IsLeft, string Animation, bool Strikes = false);

/// <summary>Has the aliens of the view that it is bound to play their animations, at the beginning of each clip.</summary>
public sealed class RiderPoseTrack(string name) : TimelineTrack(name)
{
    readonly Dictionary<TimelineDirector, TimelineClip?> playing = [];

    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
    {
        if (bound is not TorkActivatableView view) return;
        TimelineClip? now = null;
        foreach (var input in inputs)
            if (input.Weight > 0) now = input.Clip;
        if (now == playing.GetValueOrDefault(director)) return;
        playing[director] = now;
        if (now?.Data is not RiderPose pose) return;
        var rig = (pose.IsLeft ? view.LeftTorkContainer : view.RightTorkContainer).TorkRig;
        rig.IfAlive()?.GetInChildren<SaucerRider>()?.PlayPose(pose);
    }

    protected override void Ended(TimelineDirector director, object? bound) => playing.Remove(director);
}
