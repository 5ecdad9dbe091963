/*
 * Sorts the player's custom items by type into one collection each, and forwards every change to
 * the collection of its type, which holds the items and notifies the listeners. The constructor
 * fills the collections before anyone can add a listener, so the initial items reach none. A
 * collection is created on first demand and never dropped or replaced, so one returned by
 * GetItemStore stays current.
 */
using System.Diagnostics.CodeAnalysis;
using Vell.Framework.Data;

namespace Vantrel.Online.CustomItems;

/// <summary>A custom item store that may only be changed by responses from the server.</summary>
public class MutableCustomItemStore : ICustomItemStore
{
    readonly Dictionary<string, MutableCustomItemTypeCollection> _typeDict = [];

    /// <param name="customItems">Items as the server sends them, with the type and ID among the parameters. Both are removed from the parameters here.</param>
    public MutableCustomItemStore(IEnumerable<IDataContainer> customItems)
    {
        foreach (var dcItem in customItems)
        {
            // An item without a type or an ID is skipped, and the rest still load. If two share
            // both, the later one replaces the earlier.
            if (!TryReadIdentity(dcItem, out string? type, out string? instanceID)) continue;
            var parameters = dcItem.MutableDeepCopy();
            parameters.RemoveValue("type");
            parameters.RemoveValue("instanceID");
            CreateNewItem(type, instanceID, parameters);
        }
    }

    /// <summary>
    /// Creates no collection, unlike GetItemStore: an unknown type just gives null.
    /// </summary>
    public MutableCustomItem? GetMutableItem(string type, string instanceID) => _typeDict.GetValueOrDefault(type)?.GetMutableItem(instanceID);
    public ICustomItem? GetItem(string type, string instanceID) => GetMutableItem(type, instanceID);
    public ITypedCustomItemStore GetItemStore(string type) => GetOrCreateTypedCollection(type);

    public ICustomItem CreateNewItem(string type, string instanceID, IDataContainer dcParams) =>
        GetOrCreateTypedCollection(type).CreateNewItem(instanceID, dcParams);

    /// <inheritdoc cref="MutableCustomItemTypeCollection.UpdateExistingItem"/>
    public ICustomItem? UpdateExistingItem(
        string type, string instanceID, IDataContainer? dcParametersSet, IDataContainer? dcIncrementedParamsDeltas,
        IDataContainer? dcIncrementedParamsResults, List<string>? removedParameters) => GetOrCreateTypedCollection(type)
        .UpdateExistingItem(instanceID, dcParametersSet, dcIncrementedParamsDeltas, dcIncrementedParamsResults, removedParameters);

    /// <summary>
    /// For an unknown type this creates an empty collection, which then logs the error.
    /// </summary>
    public void RemoveItem(string type, string instanceID) => GetOrCreateTypedCollection(type).RemoveItem(instanceID);

    protected static bool TryReadIdentity(
        IDataContainer dcItem, [NotNullWhen(true)] out string? type, [NotNullWhen(true)] out string? instanceID)
    {
        // Needed because && skips the second lookup when the type is missing.
        instanceID = null;
        return dcItem.TryGetStringValue("type", out type) && dcItem.TryGetStringValue("instanceID", out instanceID);
    }

    protected MutableCustomItemTypeCollection GetOrCreateTypedCollection(string type)
    {
        if (!_typeDict.TryGetValue(type, out var collection)) _typeDict.Add(type, collection = new(type));
        return collection;
    }
}
