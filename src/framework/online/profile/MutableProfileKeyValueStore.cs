using System.Diagnostics.CodeAnalysis;
using Vell.Framework.Data;

namespace Vantrel.Online.Profile;

public delegate void ProfileKeyValueChangedDelegate(string key, DataValue? oldValue, DataValue newValue);

public delegate void ProfileKeyValueRemovedDelegate(string key, DataValue oldValue);

/// <summary>The free values that the server keeps for the player, to read. They show only what the server has confirmed.</summary>
public interface IProfileKeyValueStore : IDataContainer
{
    event ProfileKeyValueChangedDelegate? OnKeyValueChanged;
    event ProfileKeyValueRemovedDelegate? OnKeyValueRemoved;
}

/// <summary>Only the server's answers may write to it.</summary>
public sealed class MutableProfileKeyValueStore(IDataContainer initialDataContainer) : DataContainerBase, IProfileKeyValueStore
{
    MutableDataContainer _dc = initialDataContainer.MutableDeepCopy();

    public event ProfileKeyValueChangedDelegate? OnKeyValueChanged;
    public event ProfileKeyValueRemovedDelegate? OnKeyValueRemoved;

    public override int Count => _dc.Count;

    /// <summary>Nobody is told.</summary>
    public void PopulateFromDataContainer(IDataContainer container) => _dc = container.MutableDeepCopy();

    public override bool TryGetDataValue(string key, [NotNullWhen(true)] out DataValue? value) => _dc.TryGetDataValue(key, out value);

    /// <summary>Tells only of another value; a container always counts as one.</summary>
    public override void SetValue(string key, DataValue value)
    {
        var old = _dc.GetDataValue(key);
        if (old?.CompareTo(value) == 0) return;
        _dc.SetValue(key, value);
        OnKeyValueChanged?.Invoke(key, old, value);
    }

    public override void RemoveValue(string key)
    {
        if (!_dc.TryGetDataValue(key, out var old)) return;
        _dc.RemoveValue(key);
        OnKeyValueRemoved?.Invoke(key, old);
    }

    /// <summary>Nobody is told.</summary>
    public override void Clear() => _dc.Clear();

    public override IReadOnlyCollection<string> GetKeys() => _dc.GetKeys();
}
