using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Data;

/// <summary>Reads and writes data containers in binary form. Reading fails unless the buffer contains exactly one complete container.</summary>
public sealed class DataContainerCustomByteBufferSerializer : IDataContainerByteBufferSerializer
{
    public void Serialize(IDataContainer container, IMutableByteBuffer buffer) => DataContainerBinary.Write(container, buffer);

    public bool TryDeserialize(IByteBuffer buffer, [NotNullWhen(true)] out MutableDataContainer? container)
    {
        container = null;
        try
        {
            int readIndex = 0;
            var result = new MutableDataContainer(buffer, ref readIndex);
            // Nothing was read if the buffer is empty.
            if (readIndex == 0 || readIndex != buffer.LengthOfData) throw new FormatException("The data is empty, or there is more after its end");
            container = result;
        }
        catch (Exception error)
        {
            Log.Current.Error($"Exception thrown while deserializing data container: {error.Message}");
        }
        return container != null;
    }
}
