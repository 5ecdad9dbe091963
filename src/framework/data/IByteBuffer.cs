namespace Vell.Framework.Data;

/// <summary>Bytes to read: the first <see cref="LengthOfData"/> of the backing array.</summary>
public interface IByteBuffer
{
    /// <summary>The backing array itself, whole capacity.</summary>
    byte[] GetAllBytes();

    /// <summary>A copy of the data.</summary>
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

    /// <summary>Appends what the source has from the offset on, at most <paramref name="srcLength"/> bytes.</summary>
    void CopyFrom(byte[] srcBytes, int srcOffset, int srcLength);

    /// <summary>Drops and zeroes the data; the capacity stays.</summary>
    void Clear();

    void EnsureRemainingCapacity(int capacity);
    void EnsureTotalCapacity(int capacity);
}

/// <summary>Something that writes itself in binary form.</summary>
public interface IByteBufferSerializable
{
    void Serialize(IMutableByteBuffer buffer);
}
