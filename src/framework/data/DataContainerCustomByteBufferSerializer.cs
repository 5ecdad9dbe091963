using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Data;

/// <summary>Takes a buffer for a container only when its data is exactly one: neither cut off nor empty nor longer.</summary>
public sealed class DataContainerCustomByteBufferSerializer : IDataContainerByteBufferSerializer
{
    public void Serialize(IDataContainer container, IMutableByteBuffer buffer) => DataContainerBinary.Write(container, buffer);

    public bool TryDeserialize(IByteBuffer buffer, [NotNullWhen(true)] out MutableDataContainer? container)
    {
        container = null;
        try
        {
            int readIndex = 0;
            var read = new MutableDataContainer(buffer, ref readIndex);
            if (readIndex == 0 || readIndex != buffer.LengthOfData) throw new FormatException("The data is not one whole container");
            container = read;
        }
        catch (Exception e)
        {
            Log.Current.Error($"Exception thrown while deserializing data container: {e.Message}");
        }
        return container != null;
    }
}
