namespace Vell.Framework.Data;

/// <summary>A readable byte buffer. Its data is the first <see cref="LengthOfData"/> bytes of the backing array.</summary>
public interface IByteBuffer
{
    /// <summary>Returns the backing array itself, including unused capacity.</summary>
    byte[] GetAllBytes();

    /// <summary>Returns a copy of the data.</summary>
    byte[] GetData();

    int LengthOfData { get; }
    int TotalCapacity { get; }
    int RemainingCapacity { get; }
}

/// <summary>A byte buffer that grows as it is written.</summary>
public interface IMutableByteBuffer : IByteBuffer
{
    void Write(byte value);
    void Write(ReadOnlySpan<byte> bytes);

    /// <summary>Appends the source's bytes from the offset on, at most <paramref name="srcLength"/>.</summary>
    void CopyFrom(byte[] srcBytes, int srcOffset, int srcLength);

    /// <summary>Removes and zeroes the data, but keeps the capacity.</summary>
    void Clear();

    void EnsureRemainingCapacity(int capacity);
    void EnsureTotalCapacity(int capacity);
}

/// <summary>An object that can write itself in binary form.</summary>
public interface IByteBufferSerializable
{
    void Serialize(IMutableByteBuffer buffer);
}
