/*
 * Passes each weighted clip's shot to the camera with its progress, so 1.5 into a duration of 6
 * gives 0.25. ShotPlayback.Play binds null to the track for the unused side, which makes Mix
 * return early there.
 */
namespace Vell.Arena;

/// <summary>Films with the bound <see cref="ShotCamera"/>. Each clip holds a <see cref="CameraShot"/>.</summary>
public sealed class ShotCameraTrack(string name) : TimelineTrack(name)
{
    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
    {
        if (bound is not ShotCamera camera) return;
        foreach (var input in inputs)
            if (input.Weight > 0)
                camera.Show((CameraShot)input.Clip.Data!, isOnOtherSide: Name == ShotPlayback.RightCamera, (float)(input.LocalTime / input.Duration));
    }

    protected override void Ended(TimelineDirector director, object? bound) => (bound as ShotCamera).IfAlive()?.ShowAll();
}
