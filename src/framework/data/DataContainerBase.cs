/*
 * Bases all typed access on a few abstract members and keeps no state of its own. Each typed
 * getter calls its TryGet counterpart, which looks the key up with TryGetDataValue and checks or
 * converts the stored type. The typed setters wrap their argument in a DataValue and pass it to
 * the abstract SetValue. Copying goes through GetKeys, so a subclass must list there each key that
 * a copy should contain.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Data;

/// <summary>Implements the typed getters and setters of a data container. Subclasses define how the values are stored.</summary>
public abstract class DataContainerBase : IMutableDataContainer
{
    public abstract int Count { get; }

    /// <summary>
    /// All reads by key end here, so a subclass must set a non-null value whenever it returns true.
    /// </summary>
    public abstract bool TryGetDataValue(string key, [NotNullWhen(true)] out DataValue? value);

    public abstract void SetValue(string key, DataValue value);

    public abstract void RemoveValue(string key);

    public abstract void Clear();

    public abstract IReadOnlyCollection<string> GetKeys();

    /// <summary>
    /// Ignores the type of the value: this can be true while, for example, TryGetStringValue
    /// returns false for the same key.
    /// </summary>
    public bool ContainsKey(string key) => TryGetDataValue(key, out _);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public DataValue? GetDataValue(string key, DataValue? defaultValue = null) =>
        TryGetDataValue(key, out var value) ? value : defaultValue;

    /// <summary>
    /// The default also stands in for a stored value that can't be read as an integer, not just for
    /// a missing key. The other typed getters follow the same pattern.
    /// </summary>
    public long GetLongValue(string key, long defaultValue = default) => TryGetLongValue(key, out long value) ? value : defaultValue;

    public bool TryGetLongValue(string key, out long value)
    {
        // Set first because TryGetInt64 doesn't run for a missing key, and an out parameter needs
        // a value on each path.
        value = default;
        return TryGetDataValue(key, out var storedValue) && storedValue.TryGetInt64(out value);
    }

    /// <summary>Returns the low 32 bits of the stored integer.</summary>
    public int GetIntValue(string key, int defaultValue = default) => TryGetIntValue(key, out int value) ? value : defaultValue;

    public bool TryGetIntValue(string key, out int value)
    {
        bool found = TryGetLongValue(key, out long storedValue);
        // Values outside the int range wrap around and still count as found: 4294967297 becomes 1,
        // and 2147483648 becomes -2147483648. The unchecked keyword keeps this from throwing in a
        // build with overflow checks.
        value = unchecked((int)storedValue);
        return found;
    }

    public double GetDoubleValue(string key, double defaultValue = default) => TryGetDoubleValue(key, out double value) ? value : defaultValue;

    public bool TryGetDoubleValue(string key, out double value)
    {
        value = default;
        return TryGetDataValue(key, out var storedValue) && storedValue.TryGetFloat64(out value);
    }

    public float GetFloatValue(string key, float defaultValue = default) => TryGetFloatValue(key, out float value) ? value : defaultValue;

    public bool TryGetFloatValue(string key, out float value)
    {
        bool found = TryGetDoubleValue(key, out double storedValue);
        // Rounds to the nearest float. A double beyond the float range, such as 1e300, becomes
        // infinity and still counts as found.
        value = (float)storedValue;
        return found;
    }

    public bool GetBoolValue(string key, bool defaultValue = default) => TryGetBoolValue(key, out bool value) ? value : defaultValue;

    public bool TryGetBoolValue(string key, out bool value)
    {
        // Requires the exact type, so a stored number is never read as a bool. AsBool is touched
        // only after this check.
        bool found = TryGetDataValue(key, out var storedValue) && storedValue.DataType == DataValueType.Bool;
        value = found ? storedValue!.AsBool : default;
        return found;
    }

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public string? GetStringValue(string key, string? defaultValue = null) =>
        TryGetStringValue(key, out var value) ? value : defaultValue;

    public bool TryGetStringValue(string key, [NotNullWhen(true)] out string? value) =>
        TryGet(key, DataValueType.String, out value);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public List<string>? GetStringListValue(string key, List<string>? defaultValue = null) =>
        TryGetStringListValue(key, out var value) ? value : defaultValue;

    public bool TryGetStringListValue(string key, [NotNullWhen(true)] out List<string>? value) =>
        TryGet(key, DataValueType.StringList, out value);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public List<long>? GetLongListValue(string key, List<long>? defaultValue = null) =>
        TryGetLongListValue(key, out var value) ? value : defaultValue;

    public bool TryGetLongListValue(string key, [NotNullWhen(true)] out List<long>? value) =>
        TryGet(key, DataValueType.Int64List, out value);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public List<double>? GetDoubleListValue(string key, List<double>? defaultValue = null) =>
        TryGetDoubleListValue(key, out var value) ? value : defaultValue;

    /// <summary>
    /// Also accepts a list of integers: a stored [1, 2] is returned as [1.0, 2.0]. That converted
    /// list is new, so changes to it don't reach the container. Integers beyond 2^53 may be
    /// rounded: 9007199254740993 becomes 9007199254740992.
    /// </summary>
    public bool TryGetDoubleListValue(string key, [NotNullWhen(true)] out List<double>? value)
    {
        if (TryGet(key, DataValueType.Float64List, out value)) return true;
        value = TryGetLongListValue(key, out var integers) ? integers.ConvertAll(static number => (double)number) : null;
        return value != null;
    }

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public List<bool>? GetBoolListValue(string key, List<bool>? defaultValue = null) =>
        TryGetBoolListValue(key, out var value) ? value : defaultValue;

    public bool TryGetBoolListValue(string key, [NotNullWhen(true)] out List<bool>? value) =>
        TryGet(key, DataValueType.BoolList, out value);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public IDataContainer? GetDataContainerValue(string key, IDataContainer? defaultValue = null) =>
        TryGetDataContainerValue(key, out var value) ? value : defaultValue;

    public bool TryGetDataContainerValue(string key, [NotNullWhen(true)] out IDataContainer? value) =>
        TryGet(key, DataValueType.DataContainer, out value);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public IMutableDataContainer? GetMutableDataContainerValue(string key, IMutableDataContainer? defaultValue = null) =>
        TryGetMutableDataContainerValue(key, out var value) ? value : defaultValue;

    /// <summary>
    /// Looks for the same stored type as TryGetDataContainerValue. The two differ only in the
    /// interface to which TryGet casts the object.
    /// </summary>
    public bool TryGetMutableDataContainerValue(string key, [NotNullWhen(true)] out IMutableDataContainer? value) =>
        TryGet(key, DataValueType.DataContainer, out value);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public List<IMutableDataContainer>? GetMutableDataContainerListValue(string key, List<IMutableDataContainer>? defaultValue = null) =>
        TryGetMutableDataContainerListValue(key, out var value) ? value : defaultValue;

    public bool TryGetMutableDataContainerListValue(string key, [NotNullWhen(true)] out List<IMutableDataContainer>? value) =>
        TryGet(key, DataValueType.DataContainerList, out value);

    /// <summary>Returns the stored containers in a new list. Changes to that list don't affect this container.</summary>
    [return: NotNullIfNotNull(nameof(defaultValue))]
    public List<IDataContainer>? GetDataContainerListValue(string key, List<IDataContainer>? defaultValue = null) =>
        TryGetDataContainerListValue(key, out var value) ? value : defaultValue;

    public bool TryGetDataContainerListValue(string key, [NotNullWhen(true)] out List<IDataContainer>? value)
    {
        // A List of IMutableDataContainer can't be cast to a List of IDataContainer, hence the new
        // list. The containers in it are the stored ones, not copies.
        value = TryGetMutableDataContainerListValue(key, out var storedValue) ? [.. storedValue] : null;
        return value != null;
    }

    /// <summary>
    /// The result tells whether the key exists, whatever the type of its value.
    /// </summary>
    public bool TryGetValueAsObject(string key, out object? value)
    {
        bool found = TryGetDataValue(key, out var storedValue);
        value = storedValue?.AsObject;
        return found;
    }

    /// <summary>
    /// The compile-time type of the argument picks the overload and with it the DataValue
    /// constructor, which matters for the getters that require an exact type.
    /// </summary>
    public void SetValue(string key, List<string> value) => SetValue(key, new DataValue(value));

    public void SetValue(string key, string value) => SetValue(key, new DataValue(value));

    public void SetValue(string key, long value) => SetValue(key, new DataValue(value));

    public void SetValue(string key, bool value) => SetValue(key, new DataValue(value));

    public void SetValue(string key, int value) => SetValue(key, new DataValue(value));

    public void SetValue(string key, double value) => SetValue(key, new DataValue(value));

    public void SetValue(string key, List<long> value) => SetValue(key, new DataValue(value));

    public void SetValue(string key, IMutableDataContainer value) => SetValue(key, new DataValue(value));

    public void SetValue(string key, float value) => SetValue(key, new DataValue(value));

    public void SetValue(string key, List<IMutableDataContainer> value) => SetValue(key, new DataValue(value));

    public void SetValue(string key, List<double> value) => SetValue(key, new DataValue(value));

    public void SetValue(string key, List<bool> value) => SetValue(key, new DataValue(value));

    public IDataContainer DeepCopy() => MutableDeepCopy();

    /// <summary>
    /// The copy is a MutableDataContainer whatever the subclass, so a subclass's own way of storing
    /// values isn't carried over.
    /// </summary>
    public MutableDataContainer MutableDeepCopy()
    {
        var copy = new MutableDataContainer();
        foreach (string key in GetKeys())
        {
            // Copies the value too, not just the reference to it. A key for which no value is
            // found is left out.
            if (GetDataValue(key)?.DeepCopy() is { } value) copy.SetValue(key, value);
        }
        return copy;
    }

    public Dictionary<string, object?> ToDictionaryStringObject() => DataContainerMaps.ToMap(this);

    public string? ToJSON()
    {
        try
        {
            // The conversion to a dictionary is inside the try as well, so a FormatException from
            // either step gives null. Other exceptions reach the caller.
            return Json.Write(ToDictionaryStringObject());
        }
        catch (FormatException)
        {
            Snitch.LogWarning("MutableDataContainer: ToJSON: Cannot convert to json");
            return null;
        }
    }

    public bool TryGetValueAsJSON(string key, [NotNullWhen(true)] out string? json)
    {
        // Unlike in ToJSON, a FormatException isn't turned into null here but reaches the caller.
        json = TryGetValueAsObject(key, out object? value) ? Json.Write(value) : null;
        return json != null;
    }

    bool TryGet<T>(string key, DataValueType type, [NotNullWhen(true)] out T? value) where T : class
    {
        // The type must match exactly: asking for a StringList where an Int64List is stored gives
        // null and false. If the object doesn't implement T, the cast also gives null instead of
        // throwing.
        value = TryGetDataValue(key, out var storedValue) && storedValue.DataType == type ? storedValue.AsObject as T : null;
        return value != null;
    }
}
