using System.Buffers.Binary;

namespace Vell.Engine;

/// <summary>A reader for the format and exact length of an OGG file. It reads the first and last page, without decoding anything.</summary>
static class OggHeader
{
    const int LongestPage = 27 + 255 + 255 * 255;

    public static (int Channels, int SampleRate, long SampleCount) Read(Stream file, string name)
    {
        Span<byte> first = stackalloc byte[44];
        if (file.ReadAtLeast(first, first.Length, throwOnEndOfStream: false) < first.Length
            || !first.StartsWith("OggS"u8) || !first[28..].StartsWith("\u0001vorbis"u8))
            throw new AuthoringException($"{name} is not an OGG Vorbis file");

        int channels = first[39], rate = BinaryPrimitives.ReadInt32LittleEndian(first[40..]);
        if (channels is not (1 or 2) || rate <= 0) throw new AuthoringException($"{name} has {channels} channels at {rate} Hz");
        return (channels, rate, LastPosition(file, name));
    }

    static long LastPosition(Stream file, string name)
    {
        var end = new byte[(int)Math.Min(file.Length, LongestPage)];
        file.Position = file.Length - end.Length;
        file.ReadExactly(end);
        int pageStart = end.AsSpan().LastIndexOf("OggS"u8);
        long position = pageStart >= 0 && pageStart + 14 <= end.Length ? BinaryPrimitives.ReadInt64LittleEndian(end.AsSpan(pageStart + 6)) : 0;
        return position > 0 ? position : throw new AuthoringException($"{name} is cut off or empty");
    }
}
