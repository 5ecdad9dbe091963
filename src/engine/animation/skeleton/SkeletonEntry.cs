namespace Vell.Engine;

/// <summary>An animation that has been requested from a <see cref="Skeleton"/>.</summary>
public sealed class SkeletonEntry
{
    readonly float duration;
    float time;

    internal SkeletonEntry(string name, SkeletonClip? clip, bool loop)
    {
        Name = name;
        Clip = clip;
        Loop = loop;
        duration = clip?.Duration ?? 0;
        IsComplete = duration == 0;
    }

    internal readonly SkeletonClip? Clip;

    /// <summary>The index of the next marker to be passed.</summary>
    internal int NextMarker;

    /// <summary>Whether the animation has ended and holds its last pose.</summary>
    internal bool HasEnded;

    /// <summary>The name as it was requested, whether the figure has such an animation or not.</summary>
    public string Name { get; }
    public bool Loop { get; }
    public float Duration => duration;

    /// <summary>
    /// Whether there is nothing left to wait for: the first pass is over (even of a loop), the figure doesn't have the animation, or
    /// another one has replaced it.
    /// </summary>
    public bool IsComplete { get; internal set; }

    /// <summary>The position within the current pass, in seconds. Set it to start elsewhere; earlier markers are skipped.</summary>
    public float Time
    {
        get => time;
        set
        {
            time = Loop && duration > 0 ? value - MathF.Floor(value / duration) * duration : Math.Clamp(value, 0, duration);
            NextMarker = 0;
            while (NextMarker < Clip?.Markers.Length && Clip.Markers[NextMarker].Time < time) NextMarker++;
        }
    }

    /// <summary>Advances the position during playback. Unlike setting <see cref="Time"/>, this keeps the markers that are still to be raised.</summary>
    internal void MoveTo(float newTime) => time = newTime;
}
