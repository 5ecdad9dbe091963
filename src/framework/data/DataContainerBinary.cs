/*
 * Saves a tree of containers as a run of bytes and rebuilds it. Write and WriteValue call each
 * other to go down the tree; Read, ReadValue, ReadContainer and ReadContainers mirror them on the
 * way back. No total length or end mark surrounds a value, so both directions must treat a type's
 * bytes in the same order, or the entries after it are misread. No state is kept here: writing
 * appends to the buffer, and reading advances the readIndex that the calls share by reference.
 */
using System.Buffers.Binary;
using static Vell.Framework.Data.ByteBufferSerializeHelper;

namespace Vell.Framework.Data;

/// <summary>
/// The binary form of a data container: the number of entries, then the type, key and value of each. Values that can't be stored (null, or
/// containers nested more than 128 deep) are skipped and logged as an error, so that everything else is still saved.
/// </summary>
static class DataContainerBinary
{
    /// <summary>
    /// The root has depth 0, so a container at depth 128 is still written and read, but one at 129
    /// isn't. IsStorable and Read must agree on this, or saved data could be refused on loading.
    /// </summary>
    const int MaximumDepth = 128;

    /// <summary>The type and the length of the key, in bytes.</summary>
    const int SmallestEntrySize = sizeof(byte) + sizeof(int);

    /// <summary>The number of entries, in bytes.</summary>
    const int SmallestContainerSize = sizeof(int);

    public static void Write(IDataContainer container, IMutableByteBuffer buffer, int depth = 0)
    {
        // For a nested container this is in the middle of the buffer, not at 0.
        int countIndex = buffer.LengthOfData;
        // Reserves space for the number of entries, which is known only after the loop.
        WriteInt32(buffer, 0);
        int count = 0;
        foreach (string key in container.GetKeys())
        {
            var value = container.GetDataValue(key);
            // Checked before the first byte of the entry is written, because a skipped entry must
            // leave nothing in the buffer.
            if (value == null || !IsStorable(value, depth))
            {
                Log.Current.Error($"Cannot save the value of '{key}': it is null, contains null, or is nested more than {MaximumDepth} levels deep");
                continue;
            }
            buffer.Write((byte)value.DataType);
            WriteUnicodeString(buffer, key);
            WriteValue(value, buffer, depth);
            // Counts only what was written. container.Count would include the skipped entries and
            // make Read go past the last one.
            count++;
        }
        // The array is fetched only now, since the buffer may have grown and replaced it during
        // the loop. If two of three entries were stored, the reserved 0 becomes the bytes 00 00 00
        // 02.
        BinaryPrimitives.WriteInt32BigEndian(buffer.GetAllBytes().AsSpan(countIndex), count);
    }

    public static void Read(IByteBuffer buffer, ref int readIndex, MutableDataContainer container, int depth = 0)
    {
        // Nested calls pass depth + 1, so this bounds the recursion whatever the data contains.
        if (depth > MaximumDepth) throw new FormatException("The data is nested too deeply");
        // An empty buffer stands for an empty container.
        if (depth == 0 && buffer.LengthOfData == readIndex) return;

        int count = ReadCount(buffer, ref readIndex, SmallestEntrySize);
        for (int i = 0; i < count; i++)
        {
            Require(buffer, readIndex, 1);
            // The cast accepts any byte; ReadValue decides whether the type is known.
            var type = (DataValueType)buffer.GetAllBytes()[readIndex++];
            string key = ReadUnicodeStringOrThrow(buffer, ref readIndex);
            // Null means an unknown type. No value bytes were consumed then, which matches
            // WriteValue, as it writes none for such a type. Reading goes on right after the key.
            if (ReadValue(type, buffer, ref readIndex, depth) is { } value) container.SetValue(key, value);
            else Log.Current.Error($"Encountered unknown serialized DataContainer data type: {(int)type}");
        }
    }

    /// <summary>
    /// The As properties return null if the stored object doesn't fit DataType, which has a public
    /// setter, so such a value is refused too. For a missing list, Contains yields null, and null
    /// == false is false. Containers are refused at depth 128 because they would be written at 129.
    /// </summary>
    static bool IsStorable(DataValue value, int depth) => value.DataType switch
    {
        DataValueType.String => value.AsString != null,
        DataValueType.DataContainer => value.AsDataContainer != null && depth < MaximumDepth,
        DataValueType.BoolList => value.AsBoolList != null,
        DataValueType.Int64List => value.AsInt64List != null,
        DataValueType.Float64List => value.AsFloat64List != null,
        DataValueType.StringList => value.AsStringList?.Contains(null!) == false,
        DataValueType.DataContainerList => value.AsDataContainerList?.Contains(null!) == false && depth < MaximumDepth,
        _ => true,
    };

    /// <summary>
    /// Relies on IsStorable having accepted the value at this depth, which is why the references
    /// can be used without null checks.
    /// </summary>
    static void WriteValue(DataValue value, IMutableByteBuffer buffer, int depth)
    {
        switch (value.DataType)
        {
            case DataValueType.Bool: WriteBoolean(buffer, value.AsBool); break;
            case DataValueType.Int64: WriteInt64(buffer, value.AsInt64); break;
            case DataValueType.Float64: WriteFloat64(buffer, value.AsFloat64); break;
            case DataValueType.String: WriteUnicodeString(buffer, value.AsString!); break;
            case DataValueType.DataContainer: Write(value.AsDataContainer!, buffer, depth + 1); break;
            case DataValueType.BoolList: WriteBooleanList(buffer, value.AsBoolList!); break;
            case DataValueType.Int64List: WriteInt64List(buffer, value.AsInt64List!); break;
            case DataValueType.Float64List: WriteFloat64List(buffer, value.AsFloat64List!); break;
            case DataValueType.StringList: WriteUnicodeStringList(buffer, value.AsStringList!); break;
            case DataValueType.DataContainerList:
                // ReadContainers needs the number first. Skipping a null element in the loop would
                // make it wrong, so IsStorable refuses such lists as a whole.
                WriteInt32(buffer, value.AsDataContainerList!.Count);
                foreach (var element in value.AsDataContainerList) Write(element, buffer, depth + 1);
                break;
            // The type byte says everything, so no bytes follow.
            case DataValueType.EmptyList: break;
            default: Log.Current.Error($"Trying to serialize unknown DataContainer data type: {(int)value.DataType}"); break;
        }
    }

    /// <summary>
    /// The depth is that of the container holding the value, hence depth + 1 for nested ones.
    /// Fixed-size cases pass Require the size they are about to read.
    /// </summary>
    static DataValue? ReadValue(DataValueType type, IByteBuffer buffer, ref int readIndex, int depth)
    {
        switch (type)
        {
            case DataValueType.Bool:
                Require(buffer, readIndex, 1);
                return new(ReadBoolean(buffer, ref readIndex));
            case DataValueType.Int64:
                Require(buffer, readIndex, sizeof(long));
                return new(ReadInt64(buffer, ref readIndex));
            case DataValueType.Float64:
                Require(buffer, readIndex, sizeof(double));
                return new(ReadFloat64(buffer, ref readIndex));
            case DataValueType.String: return new(ReadUnicodeStringOrThrow(buffer, ref readIndex));
            case DataValueType.DataContainer: return new(ReadContainer(buffer, ref readIndex, depth + 1));
            case DataValueType.BoolList: return new(ReadBooleanList(buffer, ref readIndex));
            case DataValueType.Int64List: return new(ReadInt64List(buffer, ref readIndex));
            case DataValueType.Float64List: return new(ReadFloat64List(buffer, ref readIndex));
            case DataValueType.StringList: return new(ReadUnicodeStringList(buffer, ref readIndex));
            case DataValueType.DataContainerList: return new(ReadContainers(buffer, ref readIndex, depth + 1));
            case DataValueType.EmptyList: return DataValue.EmptyListDataValue();
            default: return null;
        }
    }

    static List<IMutableDataContainer> ReadContainers(IByteBuffer buffer, ref int readIndex, int depth)
    {
        int count = ReadCount(buffer, ref readIndex, SmallestContainerSize);
        // The List constructor would throw ArgumentOutOfRangeException for a negative capacity;
        // this reports it as malformed data instead.
        if (count < 0) throw new FormatException("A list has a negative length");
        var containers = new List<IMutableDataContainer>(count);
        for (int i = 0; i < count; i++) containers.Add(ReadContainer(buffer, ref readIndex, depth));
        return containers;
    }

    /// <summary>
    /// The depth is at least 1 here, so Read's shortcut for an empty buffer can't apply: even an
    /// empty nested container needs the 4 bytes of its count.
    /// </summary>
    static IMutableDataContainer ReadContainer(IByteBuffer buffer, ref int readIndex, int depth)
    {
        var container = new MutableDataContainer();
        Read(buffer, ref readIndex, container, depth);
        return container;
    }
}
