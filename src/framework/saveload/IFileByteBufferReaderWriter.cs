using Vell.Framework.Data;

namespace Vell.Framework.SaveLoad;

public interface IFileByteBufferReader
{
    /// <summary>Never throws. A file that can't be opened counts as unavailable, not as corrupt, because it may be readable again in a moment.</summary>
    FileLoadResult TryReadByteBuffer(string filePath, out IMutableByteBuffer? buffer);
}

public interface IFileByteBufferWriter
{
    void WriteByteBuffer(string filePath, IByteBuffer buffer);
    void EraseByteBuffer(string filePath);
}

public interface IFileByteBufferReaderWriter : IFileByteBufferReader, IFileByteBufferWriter;

/// <summary>The owner of the loaded data. It returns whether it could parse the bytes and has taken them over.</summary>
public interface IByteBufferDeserializeValidator
{
    bool TryDeserializeAndValidate(IByteBuffer buffer);
}
