using System.Diagnostics.CodeAnalysis;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>
/// The custom items of all features, as the server sent them. Unlike in the base class, an update replaces the whole item, and its type and id are
/// also among its parameters.
/// </summary>
public sealed class MutableCustomItemStore : Vantrel.Online.CustomItems.MutableCustomItemStore
{
    public MutableCustomItemStore(IEnumerable<IDataContainer> customItems) : base([])
    {
        foreach (var dcItem in customItems) CreateNewItem(dcItem);
    }

    public void CreateNewItem(IDataContainer dcItem)
    {
        if (TryReadIdentityOrLogError(dcItem, out string? type, out string? instanceID)) CreateNewItem(type, instanceID, dcItem);
    }

    /// <summary>Creates the item if it is unknown. All arguments except the first only tell listeners what was requested.</summary>
    public void UpdateExistingItem(
        IDataContainer dcUpdatedItem, IDataContainer? dcParametersSet, IDataContainer? dcParametersIncremented, List<string>? parametersRemoved)
    {
        if (!TryReadIdentityOrLogError(dcUpdatedItem, out string? type, out string? instanceID)) return;
        if (GetMutableItem(type, instanceID) is { } item)
        {
            GetOrCreateTypedCollection(type).ReplaceParameters(
                item, dcUpdatedItem.MutableDeepCopy(), dcParametersSet, dcParametersIncremented, parametersRemoved);
            return;
        }
        Snitch.LogError($"Could not find existing Custom Item to update for type: {type}, instanceID: {instanceID}. Creating new...");
        CreateNewItem(dcUpdatedItem);
    }

    static bool TryReadIdentityOrLogError(
        IDataContainer itemData, [NotNullWhen(true)] out string? type, [NotNullWhen(true)] out string? instanceID)
    {
        bool hasIdentity = TryReadIdentity(itemData, out type, out instanceID);
        if (!hasIdentity) Snitch.LogError("Failed to parse Custom Item from data container: " + itemData.ToJSON());
        return hasIdentity;
    }
}
