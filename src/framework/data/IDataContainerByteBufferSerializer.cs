using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Data;

/// <summary>Converts between data containers and the binary content of save files.</summary>
public interface IDataContainerByteBufferSerializer
{
    void Serialize(IDataContainer container, IMutableByteBuffer buffer);
    bool TryDeserialize(IByteBuffer buffer, [NotNullWhen(true)] out MutableDataContainer? container);
}
