namespace Vell.Framework.Presentation;

/// <summary>A way through the world.</summary>
public interface ICameraPath
{
    float MinPosition { get; }
    float MaxPosition { get; }
    Vector3 Evaluate(float position);
}

/// <summary>Moves a transform along a path, from end to end in the time of the clip. A clip holds the name of the timeline's reference to the path.</summary>
public sealed class CameraPathFollowTrack(string name) : TimelineTrack(name)
{
    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
    {
        if (inputs.IsEmpty || bound is not Transform moved || !moved.IsAlive()) return;
        var strongest = inputs[0];
        foreach (var input in inputs)
            if (input.Weight > strongest.Weight) strongest = input;
        if (director.Reference((string)strongest.Clip.Data!) is not ICameraPath path) return;
        float done = Math.Clamp((float)(strongest.LocalTime / strongest.Duration), 0, 1);
        moved.Position = path.Evaluate(float.Lerp(path.MinPosition, path.MaxPosition, done));
    }
}
