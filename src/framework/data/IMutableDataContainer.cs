/*
 * Adds the setters, removal and changeable nested containers to the read-only view of a container.
 * Code that only reads should ask for IDataContainer instead.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Data;

/// <summary>A data container that can be changed. Lists and containers are stored by reference, not copied.</summary>
public interface IMutableDataContainer : IDataContainer
{
    void SetValue(string key, List<string> value);
    void SetValue(string key, string value);
    void SetValue(string key, long value);
    void SetValue(string key, bool value);
    void SetValue(string key, int value);
    void SetValue(string key, double value);
    void SetValue(string key, List<long> value);
    void SetValue(string key, IMutableDataContainer value);
    void SetValue(string key, float value);
    /// <summary>
    /// Takes a value whose type is known only at run time; DataContainerBinary.Read and
    /// DataContainerMaps.ToContainer fill containers through it.
    /// </summary>
    void SetValue(string key, DataValue value);
    void SetValue(string key, List<IMutableDataContainer> value);
    void SetValue(string key, List<double> value);
    void SetValue(string key, List<bool> value);

    /// <summary>
    /// The attribute tells the compiler that the result can be null only if the default is.
    /// </summary>
    [return: NotNullIfNotNull(nameof(defaultValue))]
    IMutableDataContainer? GetMutableDataContainerValue(string key, IMutableDataContainer? defaultValue = null);
    bool TryGetMutableDataContainerValue(string key, [NotNullWhen(true)] out IMutableDataContainer? value);

    /// <summary>
    /// Needs its own method, because a list of IMutableDataContainer can't be cast to a list of
    /// IDataContainer.
    /// </summary>
    [return: NotNullIfNotNull(nameof(defaultValue))]
    List<IMutableDataContainer>? GetMutableDataContainerListValue(string key, List<IMutableDataContainer>? defaultValue = null);
    bool TryGetMutableDataContainerListValue(string key, [NotNullWhen(true)] out List<IMutableDataContainer>? value);

    void RemoveValue(string key);
}
