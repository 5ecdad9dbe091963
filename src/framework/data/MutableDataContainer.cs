using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Data;

/// <summary>A data container in memory. Keys stay in insertion order, unless one is removed.</summary>
public sealed class MutableDataContainer : DataContainerBase, IByteBufferSerializable
{
    readonly Dictionary<string, DataValue> dataDictionary;

    public MutableDataContainer() => dataDictionary = new(StringComparer.Ordinal);

    /// <summary>Reads a container in binary form and moves the index past it.</summary>
    /// <exception cref="FormatException">The data is truncated or invalid.</exception>
    public MutableDataContainer(IByteBuffer buffer, ref int readIndex) : this() => DataContainerBinary.Read(buffer, ref readIndex, this);

    public override int Count => dataDictionary.Count;

    public static MutableDataContainer? JSONToMutableDataContainer(string? json)
    {
        if (string.IsNullOrEmpty(json)) return null;
        if (Json.TryRead(json, out object? value) && value is Dictionary<string, object?> map) return DataContainerMaps.ToContainer(map);

        Snitch.LogWarning("MutableDataContainer: JSONToMutableDataContainer: Cannot convert to MutableDataContainer");
        return null;
    }

    /// <summary>Creates a container from a dictionary. Values of unsupported types are skipped.</summary>
    [return: NotNullIfNotNull(nameof(map))]
    public static MutableDataContainer? DictionaryStringObjectToMutableDataContainer(IReadOnlyDictionary<string, object?>? map) =>
        map == null ? null : DataContainerMaps.ToContainer(map);

    public override bool TryGetDataValue(string key, [NotNullWhen(true)] out DataValue? value) =>
        dataDictionary.TryGetValue(key, out value);

    public override void SetValue(string key, DataValue value) => dataDictionary[key] = value;

    public override void RemoveValue(string key) => dataDictionary.Remove(key);

    public override void Clear() => dataDictionary.Clear();

    public override IReadOnlyCollection<string> GetKeys() => dataDictionary.Keys;

    /// <summary>Adds all values of the source to this container, replacing existing ones. The value objects are shared, not copied.</summary>
    public void SetAllValuesFrom(IDataContainer source)
    {
        if (source == this) return;
        foreach (string key in source.GetKeys()) SetValue(key, source.GetDataValue(key)!);
    }

    public void Serialize(IMutableByteBuffer buffer) => DataContainerBinary.Write(this, buffer);

    public override string? ToString() => ToJSON();
}
