using Vell.Framework.Data;

namespace Vell.Framework.SaveLoad;

public interface IFileByteBufferReader
{
    /// <summary>Never throws. A file that cannot be opened is not a corrupt one: it may be whole again in a moment.</summary>
    FileLoadResult TryReadByteBuffer(string filePath, out IMutableByteBuffer? buffer);
}

public interface IFileByteBufferWriter
{
    void WriteByteBuffer(string filePath, IByteBuffer buffer);
    void EraseByteBuffer(string filePath);
}

public interface IFileByteBufferReaderWriter : IFileByteBufferReader, IFileByteBufferWriter;

/// <summary>Whoever owns the loaded data: says whether it understood the bytes and took them over.</summary>
public interface IByteBufferDeserializeValidator
{
    bool TryDeserializeAndValidate(IByteBuffer buffer);
}
