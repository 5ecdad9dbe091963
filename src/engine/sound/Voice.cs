namespace Vell.Engine;

/// <summary>
/// One sounding of a clip. The game sets what it wants at any time; all that was set in a frame reaches the mix at once, so that voices
/// started or paused together stay together to the sample.
/// </summary>
public sealed class Voice
{
    const float FastestPitch = 4;
    const int LongestStep = 8;

    /// <summary>What interpolation needs beside a place between two frames, and one more: sums of steps are rounded.</summary>
    const int Neighbours = 5;

    /// <summary>Room for what one block reads.</summary>
    internal const int ScratchLength = (Sound.Block * LongestStep + Neighbours) * 2;

    record struct Settings(float Volume, float Pitch, bool Loop, bool Paused, bool Stopped);

    readonly ClipStream? stream;
    Settings requested, published, current;
    volatile bool ended;

    // The mix's own state.
    long delay;
    double position;
    float gain;
    bool begun, resting = true;

    internal Voice(AudioClip clip, AudioMixerGroup group, long delay)
    {
        Clip = clip;
        Group = group;
        this.delay = delay;
        stream = clip.IsStreamed ? new(clip) : null;
        requested = new(1, 1, false, false, false);
    }

    public AudioClip Clip { get; }
    public AudioMixerGroup Group { get; }
    public float Volume { get => requested.Volume; set => requested.Volume = Math.Max(0, value); }

    /// <summary>Speed and pitch together; 2 is an octave up.</summary>
    public float Pitch { get => requested.Pitch; set => requested.Pitch = Math.Clamp(value, 0, FastestPitch); }

    public bool Loop { get => requested.Loop; set => requested.Loop = value; }
    public bool Paused { get => requested.Paused; set => requested.Paused = value; }

    /// <summary>Also true while it waits for its start or is paused.</summary>
    public bool IsAlive => !requested.Stopped && !ended;

    /// <summary>Nobody mixes it any more.</summary>
    internal bool Ended => ended;
    internal ClipStream? Stream => stream;
    internal bool IsPrepared => stream?.IsPrimed ?? Clip.IsDecoded;

    /// <summary>For effects that limit their copies: when it starts, in samples of the sound's time.</summary>
    internal long? CopyStart { get; init; }

    /// <summary>Ends it without a click. It cannot be started again.</summary>
    public void Stop() => requested.Stopped = true;

    internal void Publish() => published = requested;
    internal void TakePublished() => current = published;

    internal void Prepare()
    {
        if (stream is not null) stream.Prime();
        else _ = Clip.Samples;
    }

    internal void End() => ended = true;

    /// <summary>Adds the next frames to the group; false when it has ended. Pausing and stopping fade out within one call.</summary>
    internal bool Mix(int frames, float[] scratch)
    {
        if (current.Stopped && gain == 0) return false;
        bool falling = current.Paused || current.Stopped;
        if (falling && resting) return true;
        resting = falling;

        int at = (int)Math.Min(delay, frames);
        delay -= at;
        if (at == frames) return true;

        if (!begun) gain = current.Volume;
        begun = true;
        int count = frames - at;
        float next = falling ? 0 : Glide.Next(gain, current.Volume, count);
        bool goesOn = Add(Group.Samples.AsSpan(at * 2, count * 2), scratch, next);
        gain = next;
        return goesOn && !current.Stopped;
    }

    /// <summary>Lets time pass unheard; false when it has ended.</summary>
    internal bool Skip(long frames)
    {
        if (current.Stopped) return false;
        if (current.Paused) return true;
        long waited = Math.Min(delay, frames);
        delay -= waited;
        long end = End(position);
        position += (frames - waited) * Step;
        return position < end;
    }

    double Step => Math.Min(LongestStep, current.Pitch * (double)Clip.SampleRate / Sound.SampleRate);

    /// <summary>Positions count on through the rounds of a loop; a loop that is switched off ends with its round.</summary>
    long End(double from) => current.Loop ? long.MaxValue : ((long)from / Clip.SampleCount + 1) * Clip.SampleCount;

    bool Add(Span<float> target, float[] scratch, float nextGain)
    {
        double step = Step;
        long end = End(position), first = (long)position;
        int count = target.Length / 2;
        if (position + step * (count - 1) >= end) count = (int)Math.Ceiling((end - position) / step);

        int needed = (int)((long)(position + step * (count - 1)) - first) + Neighbours;
        var source = scratch.AsSpan(0, needed * Clip.Channels);
        Fetch(first - 1, source, end);

        float change = (nextGain - gain) / (target.Length / 2);
        if (step == 1 && position == first) Copy(source, target[..(count * 2)], change);
        else Resample(source, target[..(count * 2)], position - first, step, change);
        position += step * count;
        return position < end;
    }

    void Copy(ReadOnlySpan<float> source, Span<float> target, float change)
    {
        int channels = Clip.Channels, right = channels - 1;
        float volume = gain;
        for (int i = 0, from = channels; i < target.Length; i += 2, from += channels)
        {
            volume += change;
            target[i] += source[from] * volume;
            target[i + 1] += source[from + right] * volume;
        }
    }

    void Resample(ReadOnlySpan<float> source, Span<float> target, double offset, double step, float change)
    {
        int channels = Clip.Channels, right = channels - 1;
        float volume = gain;
        for (int i = 0; i < target.Length; i += 2)
        {
            volume += change;
            int from = (int)offset * channels;
            float between = (float)(offset - (int)offset);
            target[i] += Interpolate(source, from, channels, between) * volume;
            target[i + 1] += Interpolate(source, from + right, channels, between) * volume;
            offset += step;
        }
    }

    /// <summary>A smooth curve through four neighbours, between the second and the third.</summary>
    static float Interpolate(ReadOnlySpan<float> source, int at, int channels, float x)
    {
        float a = source[at], b = source[at + channels], c = source[at + 2 * channels], d = source[at + 3 * channels];
        float slope = .5f * (c - a), bend = a - 2.5f * b + 2 * c - .5f * d, twist = .5f * (d - a) + 1.5f * (b - c);
        return ((twist * x + bend) * x + slope) * x + b;
    }

    /// <summary>Copies frames from an absolute position; before the start and after the end is silence.</summary>
    void Fetch(long from, Span<float> target, long end)
    {
        int channels = Clip.Channels;
        if (from < 0)
        {
            target[..channels].Clear();
            target = target[channels..];
            from = 0;
        }
        int inside = (int)Math.Clamp(end - from, 0, target.Length / channels) * channels;
        target[inside..].Clear();
        target = target[..inside];
        if (stream is not null)
        {
            stream.Read(from, target);
            return;
        }
        var samples = Clip.Samples;
        int at = (int)(from % Clip.SampleCount) * channels;
        while (target.Length > 0)
        {
            int run = Math.Min(target.Length, samples.Length - at);
            samples.AsSpan(at, run).CopyTo(target);
            target = target[run..];
            at = 0;
        }
    }
}
