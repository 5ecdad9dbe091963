using System.Buffers.Binary;

namespace Vell.Engine;

/// <summary>A reader for the format and exact length of an OGG file. It reads the first and last page, without decoding anything.</summary>
static class OggHeader
{
    /// <summary>The bytes of the longest possible page: its header, the lengths of 255 segments, and the segments.</summary>
    const int MaxPageLength = 27 + 255 + 255 * 255;

    public static (int Channels, int SampleRate, long SampleCount) Read(Stream file, string name)
    {
        // The content of the first page begins at byte 28: a type, "vorbis" and the version, then the number of channels at byte 39 and the
        // sample rate at byte 40.
        Span<byte> first = stackalloc byte[44];
        if (file.ReadAtLeast(first, first.Length, throwOnEndOfStream: false) < first.Length
            || !first.StartsWith("OggS"u8) || !first[28..].StartsWith("\u0001vorbis"u8))
            throw new AuthoringException($"{name} is not an OGG Vorbis file");

        int channels = first[39], rate = BinaryPrimitives.ReadInt32LittleEndian(first[40..]);
        if (rate <= 0) throw new AuthoringException($"{name} has an invalid sample rate, {rate} Hz");
        if (channels is not (1 or 2)) throw new AuthoringException($"{name} must have one or two channels, not {channels}");
        return (channels, rate, LastPosition(file, name));
    }

    /// <summary>Returns the position at the end of the last page, in samples. It is stored from byte 6 of the page on.</summary>
    static long LastPosition(Stream file, string name)
    {
        var end = new byte[(int)Math.Min(file.Length, MaxPageLength)];
        file.Position = file.Length - end.Length;
        file.ReadExactly(end);
        int pageStart = end.AsSpan().LastIndexOf("OggS"u8);
        long position = pageStart >= 0 && pageStart + 14 <= end.Length ? BinaryPrimitives.ReadInt64LittleEndian(end.AsSpan(pageStart + 6)) : 0;
        return position > 0 ? position : throw new AuthoringException($"{name} is cut off or empty");
    }
}
