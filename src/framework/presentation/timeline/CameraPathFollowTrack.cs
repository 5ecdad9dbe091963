namespace Vell.Framework.Presentation;

/// <summary>A path through the world.</summary>
public interface ICameraPath
{
    float MinPosition { get; }
    float MaxPosition { get; }
    Vector3 Evaluate(float position);
}

/// <summary>
/// Moves a transform along a path, from start to end over the length of the clip. Each clip contains the name of the timeline's reference to the
/// path.
/// </summary>
public sealed class CameraPathFollowTrack(string name) : TimelineTrack(name)
{
    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
    {
        if (inputs.IsEmpty || bound is not Transform transform || !transform.IsAlive()) return;
        var strongestInput = inputs[0];
        foreach (var input in inputs)
            if (input.Weight > strongestInput.Weight) strongestInput = input;
        if (director.Reference((string)strongestInput.Clip.Data!) is not ICameraPath path) return;
        float progress = Math.Clamp((float)(strongestInput.LocalTime / strongestInput.Duration), 0, 1);
        transform.Position = path.Evaluate(float.Lerp(path.MinPosition, path.MaxPosition, progress));
    }
}
