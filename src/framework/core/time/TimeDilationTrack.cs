/*
 * Mix holds at most one speed request per director, created at the first clip with weight and
 * released through Ended once no clip has any.
 */
namespace Kestra.Vantrel.Util;

/// <summary>Changes the speed of game time while one of its clips plays. Each clip contains a <see cref="TimeDilationConfig"/>.</summary>
public sealed class TimeDilationTrack(string name) : TimelineTrack(name)
{
    readonly Dictionary<TimelineDirector, TimeDilationLens> lensByDirector = [];

    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
    {
        if (bound is not TimeDilationManager manager) return;
        foreach (var input in inputs)
        {
            // The first clip with a positive weight decides alone; weights don't blend the
            // configs.
            if (input.Weight <= 0) continue;
            if (!lensByDirector.TryGetValue(director, out var lens)) lensByDirector.Add(director, lens = manager.RequestOverride());
            lens.Config = (TimeDilationConfig)input.Clip.Data!;
            return;
        }
        Ended(director, bound);
    }

    protected override void Ended(TimelineDirector director, object? bound)
    {
        // Removing the entry makes a repeated call harmless, since Mix may already have ended the
        // request.
        if (lensByDirector.Remove(director, out var lens)) lens.Finish();
    }
}
