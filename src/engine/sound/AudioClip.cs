using NVorbis;

namespace Vell.Engine;

/// <summary>A sound from an OGG file. Short ones are decoded once and kept, long ones are streamed.</summary>
public sealed class AudioClip : IResource<AudioClip>
{
    /// <summary>Longer clips are streamed.</summary>
    const double MaxKeptSeconds = 4;

    readonly Func<Stream> openFile;
    readonly Lock decoding = new();
    volatile float[]? samples;

    /// <param name="openFile">Opens the file. Called once for each reader, which closes the stream.</param>
    /// <exception cref="AuthoringException">The file is not OGG Vorbis.</exception>
    public AudioClip(string name, Func<Stream> openFile)
    {
        Name = name;
        this.openFile = openFile;
        using var file = openFile();
        (Channels, SampleRate, SampleCount) = OggHeader.Read(file, name);
    }

    /// <summary>Creates a sound from samples made by code, with one or two channels interleaved.</summary>
    public AudioClip(string name, float[] samples, int channels, int sampleRate = Sound.SampleRate)
    {
        Name = name;
        openFile = () => throw new InvalidOperationException($"{name} has no file");
        this.samples = samples;
        (Channels, SampleRate, SampleCount) = (channels, sampleRate, samples.Length / channels);
    }

    public string Name { get; }
    public int Channels { get; }
    public int SampleRate { get; }

    /// <summary>The number of samples in each channel.</summary>
    public long SampleCount { get; }

    /// <summary>In seconds.</summary>
    public float Length => (float)(SampleCount / (double)SampleRate);

    /// <summary>Why decoding failed; the clip is silent from there on. Set on any thread, reported by the next frame.</summary>
    internal Exception? Failure;

    internal bool IsStreamed => samples is null && SampleCount > MaxKeptSeconds * SampleRate;
    internal bool IsDecoded => samples is not null;

    /// <summary>All samples, interleaved. The first call decodes them, on the caller's thread.</summary>
    internal float[] Samples
    {
        get
        {
            if (samples is { } decoded) return decoded;
            lock (decoding) return samples ??= DecodeAll();
        }
    }

    /// <summary>Loads a clip. Sound files have lower-case names, but a path may be written in any case and leads to the same clip.</summary>
    public static AudioClip? Load(Resources resources, string path)
    {
        string file = path + ".ogg";
        if (!resources.HasFile(file) && path.ToLowerInvariant() is var name && name != path) return (AudioClip?)resources.ResolveReference(name, typeof(AudioClip));
        if (resources.PathOnDisk(file) is { } filePath) return new(path, () => File.OpenRead(filePath));
        return resources.TryRead(file) is { } bytes ? new(path, () => new MemoryStream(bytes, writable: false)) : null;
    }

    // Samples beyond full scale are kept, because the limiter lowers the sum of all sounds anyway.
    internal VorbisReader OpenReader() => new(openFile(), closeOnDispose: true) { ClipSamples = false };

    internal static InvalidDataException CreateTruncatedException() => new("The sound ends before the length that its file states");

    float[] DecodeAll()
    {
        var all = new float[SampleCount * Channels];
        try
        {
            using var reader = OpenReader();
            for (int position = 0, read; position < all.Length; position += read)
            {
                read = reader.ReadSamples(all.AsSpan(position));
                if (read == 0) throw CreateTruncatedException();
            }
        }
        catch (Exception error)
        {
            Failure = error;
        }
        return all;
    }

    public override string ToString() => Name;
}
