using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Data;

/// <summary>
/// The game's typed key/value tree, which is used for save files, server messages and analytics parameters. <see cref="IMutableDataContainer"/>
/// adds the setters. Getters find only values of their own type, but numbers are converted if nothing is lost: integers to floats, even in
/// lists, and floats without a fractional part to integers, except in lists.
/// </summary>
public interface IDataContainer
{
    int Count { get; }

    [return: NotNullIfNotNull(nameof(defaultValue))]
    string? GetStringValue(string key, string? defaultValue = null);
    bool TryGetStringValue(string key, [NotNullWhen(true)] out string? value);

    int GetIntValue(string key, int defaultValue = default);
    bool TryGetIntValue(string key, out int value);

    long GetLongValue(string key, long defaultValue = default);
    bool TryGetLongValue(string key, out long value);

    float GetFloatValue(string key, float defaultValue = default);
    bool TryGetFloatValue(string key, out float value);

    double GetDoubleValue(string key, double defaultValue = default);
    bool TryGetDoubleValue(string key, out double value);

    bool GetBoolValue(string key, bool defaultValue = default);
    bool TryGetBoolValue(string key, out bool value);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    IDataContainer? GetDataContainerValue(string key, IDataContainer? defaultValue = null);
    bool TryGetDataContainerValue(string key, [NotNullWhen(true)] out IDataContainer? value);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    DataValue? GetDataValue(string key, DataValue? defaultValue = null);
    bool TryGetDataValue(string key, [NotNullWhen(true)] out DataValue? value);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    List<string>? GetStringListValue(string key, List<string>? defaultValue = null);
    bool TryGetStringListValue(string key, [NotNullWhen(true)] out List<string>? value);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    List<long>? GetLongListValue(string key, List<long>? defaultValue = null);
    bool TryGetLongListValue(string key, [NotNullWhen(true)] out List<long>? value);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    List<double>? GetDoubleListValue(string key, List<double>? defaultValue = null);
    bool TryGetDoubleListValue(string key, [NotNullWhen(true)] out List<double>? value);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    List<bool>? GetBoolListValue(string key, List<bool>? defaultValue = null);
    bool TryGetBoolListValue(string key, [NotNullWhen(true)] out List<bool>? value);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    List<IDataContainer>? GetDataContainerListValue(string key, List<IDataContainer>? defaultValue = null);
    bool TryGetDataContainerListValue(string key, [NotNullWhen(true)] out List<IDataContainer>? value);

    bool TryGetValueAsObject(string key, out object? value);

    IDataContainer DeepCopy();
    MutableDataContainer MutableDeepCopy();

    /// <summary>Returns a live view of the keys: it reflects later changes.</summary>
    IReadOnlyCollection<string> GetKeys();

    /// <summary>Removes all values, although this interface has no setters.</summary>
    void Clear();
    bool ContainsKey(string key);

    Dictionary<string, object?> ToDictionaryStringObject();

    /// <summary>Returns the container as JSON. If that fails, logs a warning and returns null.</summary>
    string? ToJSON();

    /// <summary>Returns one value as JSON. Containers in it are written as strings that contain their JSON.</summary>
    bool TryGetValueAsJSON(string key, [NotNullWhen(true)] out string? json);
}
