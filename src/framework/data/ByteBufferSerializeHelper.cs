/*
 * Converts values to bytes and back without storing any type information, so a reader must call
 * the read methods in the order in which the values were written. The caller owns the index, and
 * TryTake is the one place that moves it. Numbers, booleans and texts are taken through it
 * directly. Lists are a count followed by their elements: ReadCount checks the count against the
 * remaining data before ReadList allocates anything.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text;

namespace Vell.Framework.Data;

/// <summary>
/// Reads and writes single values in binary form: integers as big-endian, floats as little-endian, strings and lists after their length.
/// Read methods advance the index. If the data is too short, a number or string is read as 0, false or null, whereas a list throws a
/// <see cref="FormatException"/>, so that a corrupted length never allocates memory.
/// </summary>
public static class ByteBufferSerializeHelper
{
    public static void WriteInt8(IMutableByteBuffer buffer, sbyte value) => buffer.Write((byte)value);

    public static void WriteInt16(IMutableByteBuffer buffer, short value)
    {
        // BinaryPrimitives fixes the byte order whatever the machine uses: 258 becomes the bytes
        // 01 02.
        Span<byte> bytes = stackalloc byte[2];
        BinaryPrimitives.WriteInt16BigEndian(bytes, value);
        buffer.Write(bytes);
    }

    public static void WriteInt32(IMutableByteBuffer buffer, int value)
    {
        Span<byte> bytes = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(bytes, value);
        buffer.Write(bytes);
    }

    public static void WriteInt64(IMutableByteBuffer buffer, long value)
    {
        Span<byte> bytes = stackalloc byte[8];
        BinaryPrimitives.WriteInt64BigEndian(bytes, value);
        buffer.Write(bytes);
    }

    public static void WriteFloat32(IMutableByteBuffer buffer, float value)
    {
        // Unlike the integers, the lowest byte comes first: 1.0 becomes 00 00 80 3F. ReadFloat64
        // expects the same order for the 8-byte form.
        Span<byte> bytes = stackalloc byte[4];
        BinaryPrimitives.WriteSingleLittleEndian(bytes, value);
        buffer.Write(bytes);
    }

    public static void WriteFloat64(IMutableByteBuffer buffer, double value)
    {
        Span<byte> bytes = stackalloc byte[8];
        BinaryPrimitives.WriteDoubleLittleEndian(bytes, value);
        buffer.Write(bytes);
    }

    public static void WriteBoolean(IMutableByteBuffer buffer, bool value) => buffer.Write(value ? (byte)1 : (byte)0);

    public static void WriteUnicodeString(IMutableByteBuffer buffer, string value)
    {
        // The length counts bytes, not characters: "abc" is stored as 6, followed by 6 bytes.
        WriteInt32(buffer, sizeof(char) * value.Length);
        // On a little-endian machine the characters already lie in memory in the order that
        // Encoding.Unicode produces, so they are written without an intermediate array.
        if (BitConverter.IsLittleEndian) buffer.Write(MemoryMarshal.AsBytes(value.AsSpan()));
        else buffer.Write(Encoding.Unicode.GetBytes(value));
    }

    public static void WriteASCIIString(IMutableByteBuffer buffer, string value)
    {
        // The encoder replaces each non-ASCII character with a question mark, one byte per char,
        // so the character count is also the byte count.
        WriteInt32(buffer, value.Length);
        buffer.Write(Encoding.ASCII.GetBytes(value));
    }

    public static void WriteBooleanList(IMutableByteBuffer buffer, List<bool> values) => WriteList(buffer, values, WriteBoolean);
    public static void WriteInt64List(IMutableByteBuffer buffer, List<long> values) => WriteList(buffer, values, WriteInt64);
    public static void WriteFloat64List(IMutableByteBuffer buffer, List<double> values) => WriteList(buffer, values, WriteFloat64);
    public static void WriteUnicodeStringList(IMutableByteBuffer buffer, List<string> values) =>
        WriteList(buffer, values, WriteUnicodeString);

    public static short ReadInt16(IByteBuffer buffer, ref int readIndex) =>
        TryTake(buffer, ref readIndex, 2, out var bytes) ? BinaryPrimitives.ReadInt16BigEndian(bytes) : (short)0;

    /// <summary>
    /// A result of 0 means either a stored 0 or too little data. In the second case the index stays
    /// where it was.
    /// </summary>
    public static int ReadInt32(IByteBuffer buffer, ref int readIndex) =>
        TryTake(buffer, ref readIndex, 4, out var bytes) ? BinaryPrimitives.ReadInt32BigEndian(bytes) : 0;

    public static long ReadInt64(IByteBuffer buffer, ref int readIndex) =>
        TryTake(buffer, ref readIndex, 8, out var bytes) ? BinaryPrimitives.ReadInt64BigEndian(bytes) : 0;

    public static double ReadFloat64(IByteBuffer buffer, ref int readIndex) =>
        TryTake(buffer, ref readIndex, 8, out var bytes) ? BinaryPrimitives.ReadDoubleLittleEndian(bytes) : 0;

    /// <summary>
    /// Accepts each non-zero byte as true, although WriteBoolean writes only 1.
    /// </summary>
    public static bool ReadBoolean(IByteBuffer buffer, ref int readIndex) =>
        TryTake(buffer, ref readIndex, 1, out var bytes) && bytes[0] != 0;

    public static string? ReadUnicodeString(IByteBuffer buffer, ref int readIndex) => ReadText(buffer, ref readIndex, Encoding.Unicode);

    public static string? ReadASCIIString(IByteBuffer buffer, ref int readIndex) => ReadText(buffer, ref readIndex, Encoding.ASCII);

    public static List<bool> ReadBooleanList(IByteBuffer buffer, ref int readIndex) => ReadList(buffer, ref readIndex, sizeof(bool), ReadBoolean);
    public static List<long> ReadInt64List(IByteBuffer buffer, ref int readIndex) => ReadList(buffer, ref readIndex, sizeof(long), ReadInt64);
    public static List<double> ReadFloat64List(IByteBuffer buffer, ref int readIndex) => ReadList(buffer, ref readIndex, sizeof(double), ReadFloat64);
    public static List<string> ReadUnicodeStringList(IByteBuffer buffer, ref int readIndex) =>
        // An empty string consists only of its length.
        ReadList(buffer, ref readIndex, sizeof(int), ReadUnicodeStringOrThrow);

    /// <summary>Reads the number of elements that follow. Throws if the remaining data is too short for that number.</summary>
    /// <param name="smallestElementSize">In bytes.</param>
    internal static int ReadCount(IByteBuffer buffer, ref int readIndex, int smallestElementSize)
    {
        // Without this check, ReadInt32 would return 0 for a missing count, and truncated data
        // would pass as an empty list.
        Require(buffer, readIndex, sizeof(int));
        int count = ReadInt32(buffer, ref readIndex);
        // Divides instead of multiplying, because count times size could overflow. With 20 bytes
        // left and 8-byte elements, a count of 2 passes and 3 throws.
        if (count > (buffer.LengthOfData - readIndex) / smallestElementSize) throw TooShort();
        return count;
    }

    internal static string ReadUnicodeStringOrThrow(IByteBuffer buffer, ref int readIndex)
    {
        // A missing length would otherwise be read as 0 and give an empty string. The null check
        // below covers the other case, a text that is cut off after its length.
        Require(buffer, readIndex, sizeof(int));
        return ReadUnicodeString(buffer, ref readIndex) ?? throw TooShort();
    }

    /// <summary>Throws if fewer than <paramref name="length"/> bytes remain.</summary>
    internal static void Require(IByteBuffer buffer, int readIndex, int length)
    {
        if (buffer.LengthOfData - readIndex < length) throw TooShort();
    }

    static FormatException TooShort() => new("The data ends too early");

    static void WriteList<T>(IMutableByteBuffer buffer, List<T> values, Action<IMutableByteBuffer, T> write)
    {
        // Elements add their own length if they need one: a list with the string "a" takes 10
        // bytes, 4 for the count, 4 for the length and 2 for the text.
        WriteInt32(buffer, values.Count);
        foreach (var value in values) write(buffer, value);
    }

    /// <summary>
    /// Func can't be used for the readers, because it has no ref parameters.
    /// </summary>
    delegate T ReadElement<out T>(IByteBuffer buffer, ref int readIndex);

    static List<T> ReadList<T>(IByteBuffer buffer, ref int readIndex, int smallestElementSize, ReadElement<T> read)
    {
        int count = ReadCount(buffer, ref readIndex, smallestElementSize);
        // A negative count passes the check in ReadCount. It gives an empty list here, whereas a
        // negative capacity would throw.
        var values = new List<T>(Math.Max(count, 0));
        for (int i = 0; i < count; i++) values.Add(read(buffer, ref readIndex));
        return values;
    }

    static string? ReadText(IByteBuffer buffer, ref int readIndex, Encoding encoding)
    {
        int length = ReadInt32(buffer, ref readIndex);
        // A negative length would pass the comparison in TryTake and fail only when the span is
        // created.
        if (length < 0) throw new FormatException("A text has a negative length");
        // If the text is cut off, the index has already moved past the length and stays there.
        return TryTake(buffer, ref readIndex, length, out var bytes) ? encoding.GetString(bytes) : null;
    }

    static bool TryTake(IByteBuffer buffer, ref int readIndex, int length, out ReadOnlySpan<byte> bytes)
    {
        bytes = default;
        // Subtracts instead of adding length to the index, since a corrupted length near the int
        // maximum would overflow the sum. The index moves only after this check has passed.
        if (buffer.LengthOfData - readIndex < length) return false;
        bytes = buffer.GetAllBytes().AsSpan(readIndex, length);
        readIndex += length;
        return true;
    }
}
