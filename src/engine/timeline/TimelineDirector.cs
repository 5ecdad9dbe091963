namespace Vell.Engine;

public enum TimelineWrap
{
    /// <summary>Stays at the end.</summary>
    Hold,
    Loop,

    /// <summary>Stops at the end.</summary>
    None,
}

/// <summary>Plays a timeline. Its time may be set at any moment, for example by a late callback that corrects it after it has advanced.</summary>
public sealed class TimelineDirector : Component
{
    /// <summary>The tolerance for rounding errors in sums of times.</summary>
    const double Tolerance = 1e-6;

    readonly Dictionary<TimelineTrack, object?> bindings = [];

    /// <summary>Further objects that tracks look up by name.</summary>
    readonly Dictionary<string, object?> references = [];
    TimelineTrack[] tracks = [];
    TimelineInput[] inputs = new TimelineInput[16];
    Timeline? asset;
    bool isPaused;

    [Authored] public TimelineWrap Wrap = TimelineWrap.None;
    [Authored] public bool PlaysOnActivation;
    [Authored] public bool IsUnscaled;

    /// <summary>The timeline to play. Changing it stops the current one.</summary>
    [Authored]
    public Timeline? Asset
    {
        get => asset;
        set
        {
            if (asset == value) return;
            Stop();
            asset = value;
        }
    }

    public double Time { get; set; }
    public double Duration => asset?.Duration ?? 0;
    public double Speed { get; set; } = 1;

    /// <summary>Whether the timeline has been started and not stopped. Also true while paused.</summary>
    public bool IsRunning { get; private set; }
    public bool IsPlaying => IsRunning && !isPaused;

    public event Action<TimelineDirector>? OnStopped;

    public void Bind(TimelineTrack track, object? target) => bindings[track] = target;
    public object? GetBinding(TimelineTrack track) => bindings.GetValueOrDefault(track);
    public void SetReference(string name, object? target) => references[name] = target;
    public object? Reference(string name) => references.GetValueOrDefault(name) is { } found && found.IsAlive() ? found : null;

    public void Play()
    {
        if (asset == null) return;
        isPaused = false;
        if (IsRunning) return;
        IsRunning = true;
        tracks = [.. asset.OutputTracks];
        foreach (var track in tracks) track.Began(this, GetBinding(track));
        Evaluate();
    }

    public void Pause() => isPaused = true;
    public void Resume() => isPaused = false;

    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        Time = 0;
        foreach (var track in tracks) track.Ended(this, GetBinding(track));
        OnStopped?.Invoke(this);
    }

    /// <summary>Applies the current time at once.</summary>
    public void Evaluate()
    {
        if (!IsRunning) return;
        foreach (var track in tracks)
        {
            if (track.IsMuted) continue;
            if (inputs.Length < track.Clips.Count) inputs = new TimelineInput[track.Clips.Count * 2];
            for (int i = 0; i < track.Clips.Count; i++) inputs[i] = GetInput(track.Clips, i);
            track.Mix(this, GetBinding(track), inputs.AsSpan(0, track.Clips.Count));
            if (!IsRunning) return;
        }
    }

    protected override void Activated()
    {
        if (PlaysOnActivation) Play();
    }

    protected override void Deactivated() => Stop();

    protected override void Animate()
    {
        if (!IsPlaying) return;
        Time += (IsUnscaled ? World.Time.UnscaledDelta : World.Time.Delta) * Speed;
        double duration = Duration;
        if (Time >= duration && Wrap == TimelineWrap.Loop && duration > 0) Time %= duration;
        bool isOver = Time >= duration && Wrap != TimelineWrap.Loop;
        Time = Math.Clamp(Time, 0, duration);
        Evaluate();
        if (isOver && Wrap == TimelineWrap.None) Stop();
    }

    TimelineInput GetInput(List<TimelineClip> clips, int index)
    {
        var clip = clips[index];
        double local = Time - clip.Start;
        // At the very end of a held timeline, the last clip still applies.
        bool isActive = local >= 0 && (Time < clip.End || Time <= clip.End + Tolerance && clip.End + Tolerance >= Duration);
        if (!isActive) return new(clip, 0, local);
        double easeIn = clip.EaseIn, easeOut = clip.EaseOut;
        foreach (var other in clips)
        {
            if (other == clip) continue;
            if (other.Start <= clip.Start && other.End > clip.Start) easeIn = Math.Max(easeIn, other.End - clip.Start);
            if (other.Start > clip.Start && other.Start < clip.End) easeOut = Math.Max(easeOut, clip.End - other.Start);
        }
        double weight = 1;
        if (easeIn > 0) weight = Math.Min(weight, local / easeIn);
        if (easeOut > 0) weight = Math.Min(weight, (clip.End - Time) / easeOut);
        return new(clip, (float)Math.Clamp(weight, 0, 1), local);
    }
}
