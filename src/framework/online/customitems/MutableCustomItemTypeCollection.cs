using Vell.Framework.Data;

namespace Vantrel.Online.CustomItems;

/// <summary>The custom items of one type, with listeners for their changes.</summary>
public sealed class MutableCustomItemTypeCollection(string type) : ITypedCustomItemStore
{
    readonly Dictionary<string, MutableCustomItem> _itemDict = [];
    readonly List<ICustomItemStoreChangeListener> _changeListeners = [];

    public string Type => type;
    public int Count => _itemDict.Count;

    public MutableCustomItem? GetMutableItem(string instanceID) => _itemDict.GetValueOrDefault(instanceID);
    public ICustomItem? GetItem(string instanceID) => GetMutableItem(instanceID);
    public IEnumerable<MutableCustomItem> GetAllMutableItems() => _itemDict.Values;
    public IEnumerable<ICustomItem> GetAllItems() => _itemDict.Values;

    public void AddChangeListener(ICustomItemStoreChangeListener listener) => _changeListeners.Add(listener);
    public void RemoveChangeListener(ICustomItemStoreChangeListener listener) => _changeListeners.Remove(listener);

    public ICustomItem CreateNewItem(string instanceID, IDataContainer dcParams)
    {
        var item = new MutableCustomItem(type, instanceID, dcParams.MutableDeepCopy());
        AddItem(item);
        return item;
    }

    public void AddItem(MutableCustomItem item)
    {
        _itemDict[item.InstanceID] = item;
        Notify(listener => listener.ItemCreated(item));
    }

    /// <summary>Applies the given changes to the item's parameters and keeps the others.</summary>
    /// <param name="dcIncrementedParamsDeltas">The amounts that were added. They are only passed on to the listeners.</param>
    /// <param name="dcIncrementedParamsResults">The resulting totals, as calculated by the server.</param>
    /// <returns>Null when there is no such item.</returns>
    public ICustomItem? UpdateExistingItem(
        string instanceID, IDataContainer? dcParametersSet, IDataContainer? dcIncrementedParamsDeltas, IDataContainer? dcIncrementedParamsResults,
        List<string>? removedParameters)
    {
        if (GetMutableItem(instanceID) is not { } item)
        {
            Snitch.LogError($"Could not find existing Custom Item to update for type: {type}, instanceID: {instanceID}!");
            return null;
        }
        var parameters = item.Parameters.MutableDeepCopy();
        CopyAll(dcParametersSet, parameters);
        CopyAll(dcIncrementedParamsResults, parameters);
        foreach (string key in removedParameters ?? []) parameters.RemoveValue(key);
        ReplaceParameters(item, parameters, dcParametersSet, dcIncrementedParamsDeltas, removedParameters);
        return item;
    }

    /// <summary>Replaces all parameters of an item. The requested changes are only passed on to the listeners.</summary>
    public void ReplaceParameters(
        MutableCustomItem item, IMutableDataContainer parameters, IDataContainer? dcParametersSet, IDataContainer? dcIncrementedParamsDeltas,
        List<string>? removedParameters)
    {
        var update = new CustomItemUpdate(item, item.Parameters, dcParametersSet, dcIncrementedParamsDeltas, removedParameters);
        item.Parameters = parameters;
        Notify(listener => listener.ItemUpdated(update));
    }

    public void RemoveItem(string instanceID)
    {
        if (!_itemDict.Remove(instanceID, out var item))
        {
            Snitch.LogError($"Tried to remove Custom Item that does not exist. Type: '{type}' InstanceID: '{instanceID}'");
            return;
        }
        Notify(listener => listener.ItemRemoved(item));
    }

    static void CopyAll(IDataContainer? from, MutableDataContainer to)
    {
        foreach (string key in from?.GetKeys() ?? []) to.SetValue(key, from!.GetDataValue(key)!);
    }

    /// <summary>Listeners that are added or removed during a notification are taken into account from the next one on.</summary>
    void Notify(Action<ICustomItemStoreChangeListener> notifyListener)
    {
        foreach (var listener in _changeListeners.ToArray()) notifyListener(listener);
    }
}
