using NVorbis;

namespace Vell.Engine;

/// <summary>A sound from an OGG file. Short ones are decoded once and kept, long ones are decoded while they play.</summary>
public sealed class AudioClip : IResource<AudioClip>
{
    const double LongestKept = 4;

    readonly Func<Stream> open;
    readonly Lock decoding = new();
    volatile float[]? samples;

    /// <param name="open">Gives the file anew each time; whoever decodes closes it.</param>
    /// <exception cref="AuthoringException">The file is not OGG Vorbis.</exception>
    public AudioClip(string name, Func<Stream> open)
    {
        Name = name;
        this.open = open;
        using var file = open();
        (Channels, SampleRate, SampleCount) = OggHeader.Read(file, name);
    }

    /// <summary>A sound made by code, one or two channels interleaved.</summary>
    public AudioClip(string name, float[] samples, int channels, int sampleRate = Sound.SampleRate)
    {
        Name = name;
        open = () => throw new InvalidOperationException($"{name} has no file");
        this.samples = samples;
        (Channels, SampleRate, SampleCount) = (channels, sampleRate, samples.Length / channels);
    }

    public string Name { get; }
    public int Channels { get; }
    public int SampleRate { get; }

    /// <summary>Samples of each channel.</summary>
    public long SampleCount { get; }

    /// <summary>In seconds.</summary>
    public float Length => (float)(SampleCount / (double)SampleRate);

    /// <summary>Why decoding failed; the clip is silent from there on. Set on any thread, reported by the next frame.</summary>
    internal Exception? Failure;

    internal bool IsStreamed => samples is null && SampleCount > LongestKept * SampleRate;
    internal bool IsDecoded => samples is not null;

    /// <summary>Everything, interleaved; decodes at the first call, on the caller's thread.</summary>
    internal float[] Samples
    {
        get
        {
            if (samples is { } ready) return ready;
            lock (decoding) return samples ??= DecodeAll();
        }
    }

    /// <summary>Sound files are named in lower case; a path may write them as it likes and means the same clip.</summary>
    public static AudioClip? Load(Resources resources, string path)
    {
        string file = path + ".ogg";
        if (!resources.HasFile(file) && path.ToLowerInvariant() is var name && name != path) return (AudioClip?)resources.ResolveReference(name, typeof(AudioClip));
        if (resources.PathOnDisk(file) is { } place) return new(path, () => File.OpenRead(place));
        return resources.TryRead(file) is { } bytes ? new(path, () => new MemoryStream(bytes, writable: false)) : null;
    }

    internal VorbisReader OpenReader() => new(open(), closeOnDispose: true) { ClipSamples = false };

    internal static InvalidDataException CreateTruncatedException() => new("The sound ends before the length that its file states");

    float[] DecodeAll()
    {
        var all = new float[SampleCount * Channels];
        try
        {
            using var reader = OpenReader();
            for (int at = 0, read; at < all.Length; at += read)
            {
                read = reader.ReadSamples(all.AsSpan(at));
                if (read == 0) throw CreateTruncatedException();
            }
        }
        catch (Exception e)
        {
            Failure = e;
        }
        return all;
    }

    public override string ToString() => Name;
}
