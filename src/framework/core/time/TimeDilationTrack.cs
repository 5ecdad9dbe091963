namespace Kestra.Vantrel.Util;

/// <summary>Changes the speed of game time while one of its clips is played, as the <see cref="TimeDilationConfig"/> in it says.</summary>
public sealed class TimeDilationTrack(string name) : TimelineTrack(name)
{
    readonly Dictionary<TimelineDirector, TimeDilationLens> held = [];

    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
    {
        if (bound is not TimeDilationManager manager) return;
        foreach (var input in inputs)
        {
            if (input.Weight <= 0) continue;
            if (!held.TryGetValue(director, out var lens)) held.Add(director, lens = manager.RequestOverride());
            lens.Config = (TimeDilationConfig)input.Clip.Data!;
            return;
        }
        Ended(director, bound);
    }

    protected override void Ended(TimelineDirector director, object? bound)
    {
        if (held.Remove(director, out var lens)) lens.Finish();
    }
}
