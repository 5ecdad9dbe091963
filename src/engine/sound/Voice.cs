namespace Vell.Engine;

/// <summary>
/// A clip that is being played. The game can change the settings at any time. All changes of a frame reach the mix together, so that voices
/// which are started or paused together stay in sync to the sample.
/// </summary>
public sealed class Voice
{
    const float FastestPitch = 4;
    const int LongestStep = 8;

    /// <summary>The number of frames that interpolation needs around a position, and one more, because sums of steps are rounded.</summary>
    const int Neighbours = 5;

    /// <summary>The length of a buffer for what one block reads.</summary>
    internal const int ScratchLength = (Sound.Block * LongestStep + Neighbours) * 2;

    record struct Settings(float Volume, float Pitch, bool Loop, bool Paused, bool Stopped);

    readonly ClipStream? stream;
    Settings requested, published, current;
    volatile bool ended;

    // Used by the thread that mixes.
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

    /// <summary>Whether the sound hasn't ended. Also true while it waits for its start or is paused.</summary>
    public bool IsAlive => !requested.Stopped && !ended;

    /// <summary>Whether the voice has left the mix.</summary>
    internal bool Ended => ended;
    internal ClipStream? Stream => stream;
    internal bool IsPrepared => stream?.IsPrimed ?? Clip.IsDecoded;

    /// <summary>The start time in samples of the sound's time, for effects whose copies are limited.</summary>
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

    /// <summary>Adds the next frames to the group. Returns false if the sound has ended. Pausing and stopping fade out within one call.</summary>
    internal bool Mix(int frames, float[] scratch)
    {
        if (current.Stopped && gain == 0) return false;
        bool isFading = current.Paused || current.Stopped;
        if (isFading && resting) return true;
        resting = isFading;

        int offset = (int)Math.Min(delay, frames);
        delay -= offset;
        if (offset == frames) return true;

        if (!begun) gain = current.Volume;
        begun = true;
        int count = frames - offset;
        float next = isFading ? 0 : Glide.Next(gain, current.Volume, count);
        bool continues = Add(Group.Samples.AsSpan(offset * 2, count * 2), scratch, next);
        gain = next;
        return continues && !current.Stopped;
    }

    /// <summary>Advances without being heard. Returns false if the sound has ended.</summary>
    internal bool Skip(long frames)
    {
        if (current.Stopped) return false;
        if (current.Paused) return true;
        long delayed = Math.Min(delay, frames);
        delay -= delayed;
        long end = End(position);
        position += (frames - delayed) * Step;
        return position < end;
    }

    double Step => Math.Min(LongestStep, current.Pitch * (double)Clip.SampleRate / Sound.SampleRate);

    /// <summary>
    /// Returns the position at which the sound ends. Positions keep counting through the passes of a loop; if looping is turned off, the
    /// sound ends with the current pass.
    /// </summary>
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

        float gainStep = (nextGain - gain) / (target.Length / 2);
        if (step == 1 && position == first) Copy(source, target[..(count * 2)], gainStep);
        else Resample(source, target[..(count * 2)], position - first, step, gainStep);
        position += step * count;
        return position < end;
    }

    void Copy(ReadOnlySpan<float> source, Span<float> target, float gainStep)
    {
        int channels = Clip.Channels, right = channels - 1;
        float volume = gain;
        for (int i = 0, from = channels; i < target.Length; i += 2, from += channels)
        {
            volume += gainStep;
            target[i] += source[from] * volume;
            target[i + 1] += source[from + right] * volume;
        }
    }

    void Resample(ReadOnlySpan<float> source, Span<float> target, double offset, double step, float gainStep)
    {
        int channels = Clip.Channels, right = channels - 1;
        float volume = gain;
        for (int i = 0; i < target.Length; i += 2)
        {
            volume += gainStep;
            int from = (int)offset * channels;
            float between = (float)(offset - (int)offset);
            target[i] += Interpolate(source, from, channels, between) * volume;
            target[i + 1] += Interpolate(source, from + right, channels, between) * volume;
            offset += step;
        }
    }

    /// <summary>Returns a value by cubic interpolation through four neighbouring samples, between the second and the third.</summary>
    static float Interpolate(ReadOnlySpan<float> source, int index, int channels, float x)
    {
        float a = source[index], b = source[index + channels], c = source[index + 2 * channels], d = source[index + 3 * channels];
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
        int available = (int)Math.Clamp(end - from, 0, target.Length / channels) * channels;
        target[available..].Clear();
        target = target[..available];
        if (stream is not null)
        {
            stream.Read(from, target);
            return;
        }
        var samples = Clip.Samples;
        int index = (int)(from % Clip.SampleCount) * channels;
        while (target.Length > 0)
        {
            int count = Math.Min(target.Length, samples.Length - index);
            samples.AsSpan(index, count).CopyTo(target);
            target = target[count..];
            index = 0;
        }
    }
}
