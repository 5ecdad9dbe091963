using System.Buffers;
using NVorbis;

namespace Vell.Engine;

/// <summary>
/// A long clip being played: decodes ahead into a ring, round after round. One thread reads; whichever thread fills does so under a lock
/// that is held for one small piece at a time. A reader that finds too little fills the rest itself.
/// </summary>
sealed class ClipStream(AudioClip clip) : IDisposable
{
    const int RingLength = 1 << 16;
    const int Piece = 2048;

    /// <summary>Frames before the last read position that stay readable.</summary>
    const int History = 8;

    readonly Lock filling = new();
    readonly int frames = RingLength / clip.Channels;
    float[]? ring;
    VorbisReader? reader;
    long written, needed, filePosition;
    bool failed, disposed;

    public bool IsPrimed => Volatile.Read(ref written) > 0;

    public void Prime()
    {
        while (Volatile.Read(ref written) < 4 * Piece && Fill()) { }
    }

    /// <summary>Decodes one piece if there is room for it; false when the ring is full.</summary>
    public bool Fill()
    {
        lock (filling)
        {
            if (disposed || written + Piece > Volatile.Read(ref needed) - History + frames) return false;
            ring ??= ArrayPool<float>.Shared.Rent(RingLength);
            Decode(Piece);
            return true;
        }
    }

    /// <summary>Copies frames from an absolute position that never goes back; after the clip's last frame comes its first again.</summary>
    public void Read(long position, Span<float> target)
    {
        int channels = clip.Channels;
        long round = position - position % clip.SampleCount;
        if (round > Volatile.Read(ref written)) BeginRound(round);
        Volatile.Write(ref needed, position);
        while (Volatile.Read(ref written) < position + target.Length / channels && Fill()) { }
        if (ring is null) return;

        int at = (int)(position % frames) * channels, first = Math.Min(target.Length, frames * channels - at);
        ring.AsSpan(at, first).CopyTo(target);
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

    // Whole rounds went by unheard. What is left is decoded, which takes a moment: after a seek the decoder may fail or never return.
    void BeginRound(long start)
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
            int at = (int)(written % frames);
            int room = (int)Math.Min(Math.Min(count, frames - at), clip.SampleCount - filePosition);
            int read = DecodeInto(ring.AsSpan(at * channels, room * channels)) / channels;
            filePosition += read;
            count -= read;
            Volatile.Write(ref written, written + read);
            if (filePosition == clip.SampleCount) StartOver();
        }
    }

    // A file that is broken or shorter than it states goes on as silence, so that its length and all that follows it stay right.
    int DecodeInto(Span<float> target)
    {
        try
        {
            int read = failed ? 0 : (reader ??= clip.OpenReader()).ReadSamples(target);
            if (read > 0) return read;
            if (!failed) Fail(AudioClip.CreateTruncatedException());
        }
        catch (Exception e)
        {
            Fail(e);
        }
        target.Clear();
        return target.Length;
    }

    // The decoder loses the first samples of some files when it seeks back to their start: the loop would click.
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
