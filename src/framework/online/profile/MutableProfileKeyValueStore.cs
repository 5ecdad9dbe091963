using System.Diagnostics.CodeAnalysis;
using Vell.Framework.Data;

namespace Vantrel.Online.Profile;

public delegate void ProfileKeyValueChangedDelegate(string key, DataValue? oldValue, DataValue newValue);

public delegate void ProfileKeyValueRemovedDelegate(string key, DataValue oldValue);

/// <summary>Read access to the key-value pairs that the server stores for the player. It contains only what the server has confirmed.</summary>
public interface IProfileKeyValueStore : IDataContainer
{
    event ProfileKeyValueChangedDelegate? OnKeyValueChanged;
    event ProfileKeyValueRemovedDelegate? OnKeyValueRemoved;
}

/// <summary>A key-value store that may only be changed by responses from the server.</summary>
public sealed class MutableProfileKeyValueStore(IDataContainer initialDataContainer) : DataContainerBase, IProfileKeyValueStore
{
    MutableDataContainer _values = initialDataContainer.MutableDeepCopy();

    public event ProfileKeyValueChangedDelegate? OnKeyValueChanged;
    public event ProfileKeyValueRemovedDelegate? OnKeyValueRemoved;

    public override int Count => _values.Count;

    /// <summary>Replaces all values without raising events.</summary>
    public void PopulateFromDataContainer(IDataContainer container) => _values = container.MutableDeepCopy();

    public override bool TryGetDataValue(string key, [NotNullWhen(true)] out DataValue? value) => _values.TryGetDataValue(key, out value);

    /// <summary>Raises <see cref="OnKeyValueChanged"/> only if the value differs. A container always counts as different.</summary>
    public override void SetValue(string key, DataValue value)
    {
        var oldValue = _values.GetDataValue(key);
        if (oldValue?.CompareTo(value) == 0) return;
        _values.SetValue(key, value);
        OnKeyValueChanged?.Invoke(key, oldValue, value);
    }

    public override void RemoveValue(string key)
    {
        if (!_values.TryGetDataValue(key, out var oldValue)) return;
        _values.RemoveValue(key);
        OnKeyValueRemoved?.Invoke(key, oldValue);
    }

    /// <summary>Removes all values without raising events.</summary>
    public override void Clear() => _values.Clear();

    public override IReadOnlyCollection<string> GetKeys() => _values.GetKeys();
}
