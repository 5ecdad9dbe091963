/*
 * Appends bytes to an array that grows on demand. Both Write overloads first call MakeRoom, which
 * may replace the array, then store at _lengthOfData and advance it. Bytes from that index on are
 * spare capacity, so the array from GetAllBytes can be longer than the data and is detached once
 * the buffer grows.
 */
namespace Vell.Framework.Data;

public sealed class MutableByteBuffer : IMutableByteBuffer
{
    byte[] _buffer;
    int _lengthOfData;

    public MutableByteBuffer(int initialCapacity) => _buffer = new byte[initialCapacity];

    /// <summary>Uses the whole array as data. Without a deep copy, the buffer reads and writes the caller's array.</summary>
    public MutableByteBuffer(byte[] bytes, bool deepCopy)
    {
        _buffer = deepCopy ? [.. bytes] : bytes;
        _lengthOfData = bytes.Length;
    }

    public int LengthOfData => _lengthOfData;
    public int TotalCapacity => _buffer.Length;
    public int RemainingCapacity => _buffer.Length - _lengthOfData;

    public byte[] GetAllBytes() => _buffer;

    public byte[] GetData() => _buffer.AsSpan(0, _lengthOfData).ToArray();

    public void Write(byte value)
    {
        MakeRoom(1);
        _buffer[_lengthOfData++] = value;
    }

    public void Write(ReadOnlySpan<byte> bytes)
    {
        MakeRoom(bytes.Length);
        bytes.CopyTo(_buffer.AsSpan(_lengthOfData));
        _lengthOfData += bytes.Length;
    }

    /// <summary>
    /// Copies at most what the source holds after the offset: with 10 bytes, offset 8 and length 5,
    /// it writes 2.
    /// </summary>
    public void CopyFrom(byte[] srcBytes, int srcOffset, int srcLength) =>
        Write(srcBytes.AsSpan(srcOffset, Math.Min(srcBytes.Length - srcOffset, srcLength)));

    public void Clear()
    {
        Array.Clear(_buffer);
        _lengthOfData = 0;
    }

    public void EnsureRemainingCapacity(int capacity) => EnsureTotalCapacity(_lengthOfData + capacity);

    public void EnsureTotalCapacity(int capacity)
    {
        if (capacity <= _buffer.Length) return;
        byte[] newBuffer = new byte[capacity];
        _buffer.AsSpan(0, _lengthOfData).CopyTo(newBuffer);
        _buffer = newBuffer;
    }

    /// <summary>
    /// Doubles the larger of capacity and size, so even an empty array grows enough: capacity 8
    /// with 6 used becomes 16 for 3 more bytes.
    /// </summary>
    void MakeRoom(int size)
    {
        if (RemainingCapacity < size) EnsureTotalCapacity(checked(2 * Math.Max(_buffer.Length, size)));
    }
}
