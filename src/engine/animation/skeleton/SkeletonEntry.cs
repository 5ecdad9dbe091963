namespace Vell.Engine;

/// <summary>One call for an animation.</summary>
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

    /// <summary>The next of the clip's marks to be passed.</summary>
    internal int NextMarker;

    /// <summary>It has ended and holds its last pose.</summary>
    internal bool HasEnded;

    /// <summary>As it was asked for, whether the figure has such an animation or not.</summary>
    public string Name { get; }
    public bool Loop { get; }
    public float Duration => duration;

    /// <summary>
    /// The first pass is through (of a loop too), the figure has no such animation, or another one took its place: nothing is left to
    /// wait for.
    /// </summary>
    public bool IsComplete { get; internal set; }

    /// <summary>Seconds within the pass. Set it to start elsewhere; marks before it are skipped.</summary>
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

    internal void MoveTo(float newTime) => time = newTime;
}
