using System.Buffers;
using NVorbis;

namespace Vell.Engine;

/// <summary>
/// The stream of a long clip. It decodes ahead into a ring buffer, and starts over at the clip's end. Only one thread reads. Several
/// threads may fill the buffer, under a lock that is held for one small piece at a time. If the reader finds too few samples, it decodes
/// the rest itself.
/// </summary>
sealed class ClipStream(AudioClip clip) : IDisposable
{
    const int RingLength = 1 << 16;

    /// <summary>The number of audio frames (one sample for each channel) that are decoded at once.</summary>
    const int PieceFrames = 2048;

    /// <summary>The number of frames decoded in advance, so that the clip can start without a delay.</summary>
    const int PrimedFrames = 4 * PieceFrames;

    /// <summary>The number of frames before the latest read position that aren't overwritten yet, as a safety margin.</summary>
    const int History = 8;

    readonly Lock filling = new();
    readonly int ringFrames = RingLength / clip.Channels;
    float[]? ring;
    VorbisReader? reader;

    /// <summary>The positions up to which frames were decoded and from which they were last read. They grow through all passes of a loop.</summary>
    long written, needed;
    long filePosition;
    bool failed, disposed;

    public bool IsPrimed => Volatile.Read(ref written) > 0;

    public void Prime()
    {
        while (Volatile.Read(ref written) < PrimedFrames && Fill()) { }
    }

    /// <summary>Decodes one piece if there is room for it. Returns false if the buffer is full.</summary>
    public bool Fill()
    {
        lock (filling)
        {
            if (disposed || written + PieceFrames > Volatile.Read(ref needed) - History + ringFrames) return false;
            ring ??= ArrayPool<float>.Shared.Rent(RingLength);
            Decode(PieceFrames);
            return true;
        }
    }

    /// <summary>Copies frames from an absolute position, which never goes back. The clip's last frame is followed by its first again.</summary>
    public void Read(long position, Span<float> target)
    {
        int channels = clip.Channels;
        long passStart = position - position % clip.SampleCount;
        if (passStart > Volatile.Read(ref written)) BeginPass(passStart);
        Volatile.Write(ref needed, position);
        while (Volatile.Read(ref written) < position + target.Length / channels && Fill()) { }
        // The stream was disposed of.
        if (ring is null) return;

        int offset = (int)(position % ringFrames) * channels, first = Math.Min(target.Length, ringFrames * channels - offset);
        ring.AsSpan(offset, first).CopyTo(target);
        ring.AsSpan(0, target.Length - first).CopyTo(target[first..]);
    }

    public void Dispose()
    {
        lock (filling)
        {
            if (disposed) return;
            disposed = true;
            reader?.Dispose();
            if (ring is not null) ArrayPool<float>.Shared.Return(ring);
            ring = null;
        }
    }

    // Called when whole passes of the loop were skipped. Decoding the current pass from its beginning takes longer than seeking, but after
    // a seek the decoder may fail or never return.
    void BeginPass(long start)
    {
        lock (filling)
        {
            StartOver();
            Volatile.Write(ref written, start);
        }
    }

    void Decode(int count)
    {
        int channels = clip.Channels;
        while (count > 0)
        {
            int offset = (int)(written % ringFrames);
            int length = (int)Math.Min(Math.Min(count, ringFrames - offset), clip.SampleCount - filePosition);
            int read = DecodeInto(ring.AsSpan(offset * channels, length * channels)) / channels;
            filePosition += read;
            count -= read;
            Volatile.Write(ref written, written + read);
            if (filePosition == clip.SampleCount) StartOver();
        }
    }

    // A file that is corrupt or shorter than it states continues as silence, so that its length and the timing of everything after it stay right.
    int DecodeInto(Span<float> target)
    {
        try
        {
            int read = failed ? 0 : (reader ??= clip.OpenReader()).ReadSamples(target);
            if (read > 0) return read;
            if (!failed) Fail(AudioClip.CreateTruncatedException());
        }
        catch (Exception error)
        {
            Fail(error);
        }
        target.Clear();
        return target.Length;
    }

    // Opens the file again instead of seeking: with some files the decoder loses the first samples when it seeks back, and the loop would click.
    void StartOver()
    {
        reader?.Dispose();
        (reader, filePosition) = (null, 0);
    }

    void Fail(Exception reason)
    {
        failed = true;
        clip.Failure = reason;
    }
}
