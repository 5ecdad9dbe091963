namespace Vell.Engine;

/// <summary>
/// A clip that is being played. The game can change the settings at any time. All changes of a frame reach the mix together, so that voices
/// which are started or paused together stay in sync to the sample.
/// </summary>
public sealed class Voice
{
    const float MaxPitch = 4;

    /// <summary>The greatest number of the clip's audio frames (one sample for each channel) that are passed for one frame of the mix.</summary>
    const int MaxStep = 8;

    /// <summary>The number of frames that interpolation needs around a position, and one more, because sums of steps are rounded.</summary>
    const int Neighbours = 5;

    /// <summary>The length of a buffer for what one block reads.</summary>
    internal const int ScratchLength = (Sound.Block * MaxStep + Neighbours) * 2;

    record struct Settings(float Volume, float Pitch, bool Loop, bool Paused, bool Stopped);

    readonly ClipStream? stream;

    /// <summary>The settings that the game has made, those of its last complete frame, and those that the mix uses.</summary>
    Settings requested, published, current;
    volatile bool ended;

    // Used by the thread that mixes: the time until the start in samples, the position in the clip, and the volume as a factor.
    long delay;
    double position;
    float gain;
    bool hasBegun;

    /// <summary>Whether the voice has faded out because it is paused or stopped, or hasn't been heard yet.</summary>
    bool isSilent = true;

    internal Voice(AudioClip clip, AudioMixerGroup group, long delay)
    {
        Clip = clip;
        Group = group;
        this.delay = delay;
        stream = clip.IsStreamed ? new(clip) : null;
        requested = new(Volume: 1, Pitch: 1, Loop: false, Paused: false, Stopped: false);
    }

    public AudioClip Clip { get; }
    public AudioMixerGroup Group { get; }
    public float Volume { get => requested.Volume; set => requested.Volume = Math.Max(0, value); }

    /// <summary>Speed and pitch together; 2 is an octave up.</summary>
    public float Pitch { get => requested.Pitch; set => requested.Pitch = Math.Clamp(value, 0, MaxPitch); }

    public bool Loop { get => requested.Loop; set => requested.Loop = value; }
    public bool Paused { get => requested.Paused; set => requested.Paused = value; }

    /// <summary>Whether the sound hasn't ended. Also true while it waits for its start or is paused.</summary>
    public bool IsAlive => !requested.Stopped && !ended;

    /// <summary>Whether the voice has left the mix.</summary>
    internal bool Ended => ended;
    internal ClipStream? Stream => stream;
    internal bool IsPrepared => stream?.IsPrimed ?? Clip.IsDecoded;

    /// <summary>
    /// When the voice starts, in samples on the clock of <see cref="Sound.Time"/>. Only set by <see cref="Sound.PlayOneShot"/>, which limits how many
    /// copies of an effect play at once.
    /// </summary>
    internal long? CopyStart { get; init; }

    /// <summary>Ends it without a click. It cannot be started again.</summary>
    public void Stop() => requested.Stopped = true;

    internal void Publish() => published = requested;
    internal void TakePublished() => current = published;

    internal void Prepare()
    {
        if (stream is not null) stream.Prime();
        // The first access decodes the clip.
        else _ = Clip.Samples;
    }

    internal void MarkEnded() => ended = true;

    /// <summary>Adds the next frames to the group. Returns false if the sound has ended. Pausing and stopping fade out within one call.</summary>
    internal bool Mix(int frames, float[] scratch)
    {
        if (current.Stopped && gain == 0) return false;
        bool isFading = current.Paused || current.Stopped;
        if (isFading && isSilent) return true;
        isSilent = isFading;

        int offset = (int)Math.Min(delay, frames);
        delay -= offset;
        if (offset == frames) return true;

        if (!hasBegun) gain = current.Volume;
        hasBegun = true;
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
        long end = EndAfter(position);
        position += (frames - delayed) * Step;
        return position < end;
    }

    /// <summary>The number of the clip's audio frames that are passed for one frame of the mix.</summary>
    double Step => Math.Min(MaxStep, current.Pitch * (double)Clip.SampleRate / Sound.SampleRate);

    /// <summary>
    /// Returns the position at which the sound ends. Positions keep counting through the passes of a loop; if looping is turned off, the
    /// sound ends with the current pass.
    /// </summary>
    long EndAfter(double from) => current.Loop ? long.MaxValue : ((long)from / Clip.SampleCount + 1) * Clip.SampleCount;

    bool Add(Span<float> target, float[] scratch, float nextGain)
    {
        double step = Step;
        long end = EndAfter(position), first = (long)position;
        int count = target.Length / 2;
        // The sound may end within this block.
        if (position + step * (count - 1) >= end) count = (int)Math.Ceiling((end - position) / step);

        int needed = (int)((long)(position + step * (count - 1)) - first) + Neighbours;
        var source = scratch.AsSpan(0, needed * Clip.Channels);
        // Interpolation also needs the frame before the position.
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
        // Skips the first frame, which only interpolation needs.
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
            float fraction = (float)(offset - (int)offset);
            target[i] += Interpolate(source, from, channels, fraction) * volume;
            target[i + 1] += Interpolate(source, from + right, channels, fraction) * volume;
            offset += step;
        }
    }

    /// <summary>Returns a value by cubic interpolation through four neighbouring samples, between the second and the third.</summary>
    static float Interpolate(ReadOnlySpan<float> source, int index, int channels, float x)
    {
        float a = source[index], b = source[index + channels], c = source[index + 2 * channels], d = source[index + 3 * channels];
        float linear = .5f * (c - a), quadratic = a - 2.5f * b + 2 * c - .5f * d, cubic = .5f * (d - a) + 1.5f * (b - c);
        return ((cubic * x + quadratic) * x + linear) * x + b;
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
