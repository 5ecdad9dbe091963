using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Data;

/// <summary>How a save file's content becomes a data container.</summary>
public interface IDataContainerByteBufferSerializer
{
    void Serialize(IDataContainer container, IMutableByteBuffer buffer);
    bool TryDeserialize(IByteBuffer buffer, [NotNullWhen(true)] out MutableDataContainer? container);
}
