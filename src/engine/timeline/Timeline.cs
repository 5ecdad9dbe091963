namespace Vell.Engine;

/// <summary>A section of a track. Only the track itself knows how to interpret its <see cref="Data"/>.</summary>
public sealed class TimelineClip(string name, double start, double duration, object? data = null)
{
    public string DisplayName { get; } = name;
    public double Start { get; } = start;
    public double Duration { get; } = duration;
    public double End => Start + Duration;
    public object? Data { get; } = data;

    /// <summary>Seconds over which the weight rises at the start and falls at the end; overlapping clips blend by themselves.</summary>
    public double EaseIn { get; init; }
    public double EaseOut { get; init; }
}

/// <summary>The state of a clip in an evaluated frame. The local time is in seconds since the clip's start.</summary>
public readonly record struct TimelineInput(TimelineClip Clip, float Weight, double LocalTime)
{
    public double Duration => Clip.Duration;
}

/// <summary>A track whose clips act on one bound object. Subclasses do the work, once in each evaluated frame.</summary>
public abstract class TimelineTrack(string name)
{
    public string Name { get; } = name;
    public List<TimelineClip> Clips { get; } = [];
    public List<TimelineTrack> Children { get; } = [];
    public bool IsMuted { get; set; }

    /// <summary>Applies the clips. They are passed in order, including those of weight 0.</summary>
    protected internal abstract void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs);

    /// <summary>Called when the timeline begins, and when it ends and has to release the bound object.</summary>
    protected internal virtual void Began(TimelineDirector director, object? bound) { }
    protected internal virtual void Ended(TimelineDirector director, object? bound) { }
}

/// <summary>A timeline: tracks in order, each before its children. It is created in code, not loaded like an <see cref="Asset"/>.</summary>
public sealed class Timeline(string name)
{
    public string Name { get; } = name;
    public List<TimelineTrack> RootTracks { get; } = [];

    /// <summary>The length in seconds; 0 for the end of the last clip.</summary>
    public double FixedDuration { get; init; }
    public double Duration => FixedDuration > 0 ? FixedDuration : OutputTracks.SelectMany(static track => track.Clips).Select(static clip => clip.End).DefaultIfEmpty().Max();

    /// <summary>All tracks, parents before children.</summary>
    public IEnumerable<TimelineTrack> OutputTracks => RootTracks.SelectMany(WithChildren);

    static IEnumerable<TimelineTrack> WithChildren(TimelineTrack track) => track.Children.SelectMany(WithChildren).Prepend(track);
}
