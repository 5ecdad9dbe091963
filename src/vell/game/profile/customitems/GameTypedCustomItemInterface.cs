/*
 * Wraps the store of one item type: reads and listeners go straight to the store, while writes
 * become items of a modification request. The write methods neither send the request nor touch the
 * store, so the caller can collect several changes in one request and must send it. Changes to
 * parameters all end in UpdateExistingItem.
 */
using Vantrel.Online.CustomItems;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>
/// Custom items of one type, in which a feature of the game stores its data online. Changes are added to a request and become
/// visible here once the server's response arrives.
/// </summary>
public sealed class GameTypedCustomItemInterface(ITypedCustomItemStore itemStore) : ITypedCustomItemStore
{
    public string Type => itemStore.Type;
    public int Count => itemStore.Count;

    public ICustomItem? GetItem(string instanceID) => itemStore.GetItem(instanceID);
    public IEnumerable<ICustomItem> GetAllItems() => itemStore.GetAllItems();
    public void AddChangeListener(ICustomItemStoreChangeListener listener) => itemStore.AddChangeListener(listener);
    public void RemoveChangeListener(ICustomItemStoreChangeListener listener) => itemStore.RemoveChangeListener(listener);

    /// <summary>
    /// The caller chooses the instance ID. Together with the type, it addresses the item in later
    /// updates and in its removal.
    /// </summary>
    public void CreateNewItem(GameProfileModificationRequest request, string instanceID, IMutableDataContainer? initialParameters) =>
        request.AddItem(new ProfileRequestItemCreateCustomItem(Type, instanceID, initialParameters));

    public void SetExistingItemParameters(GameProfileModificationRequest request, ICustomItem item, IMutableDataContainer paramsToSet) =>
        UpdateExistingItem(request, item, paramsToSet, paramsToIncrement: null, paramsToRemove: null);

    /// <summary>
    /// Passes on the amounts to add, not the new totals, so the item's current values aren't read
    /// here.
    /// </summary>
    public void IncrementExistingItemParameters(
        GameProfileModificationRequest request, ICustomItem item, IMutableDataContainer paramsToIncrement) =>
        UpdateExistingItem(request, item, paramsToSet: null, paramsToIncrement, paramsToRemove: null);

    public void RemoveExistingItemParameters(GameProfileModificationRequest request, ICustomItem item, List<string> paramsToRemove) =>
        UpdateExistingItem(request, item, paramsToSet: null, paramsToIncrement: null, paramsToRemove);

    /// <summary>
    /// One request item can set, increment and remove parameters together, and null leaves a kind
    /// out. Only the ID is taken from the item, the type comes from this object, so the item must
    /// belong to this store.
    /// </summary>
    public void UpdateExistingItem(
        GameProfileModificationRequest request, ICustomItem item, IMutableDataContainer? paramsToSet, IMutableDataContainer? paramsToIncrement,
        List<string>? paramsToRemove) => request.AddItem(
        new ProfileRequestItemUpdateCustomItem(Type, item.InstanceID, paramsToSet, paramsToIncrement, paramsToRemove));

    public void SetExistingItemParameter(GameProfileModificationRequest request, ICustomItem item, string parameter, bool newValue) =>
        SetExistingItemParameter(request, item, parameter, new DataValue(newValue));

    public void SetExistingItemParameter(GameProfileModificationRequest request, ICustomItem item, string parameter, string newValue) =>
        SetExistingItemParameter(request, item, parameter, new DataValue(newValue));

    /// <summary>
    /// The cast to long is lossless for every int.
    /// </summary>
    public void SetExistingItemParameter(GameProfileModificationRequest request, ICustomItem item, string parameter, int newValue) =>
        SetExistingItemParameter(request, item, parameter, new DataValue((long)newValue));

    /// <summary>
    /// The double has exactly the float's value, including its rounding: .1f is stored as about
    /// 0.100000001, not as 0.1.
    /// </summary>
    public void SetExistingItemParameter(GameProfileModificationRequest request, ICustomItem item, string parameter, float newValue) =>
        SetExistingItemParameter(request, item, parameter, new DataValue((double)newValue));

    /// <summary>
    /// The overloads for plain values end here. The container holds just this parameter, so the
    /// request doesn't mention the item's others.
    /// </summary>
    public void SetExistingItemParameter(GameProfileModificationRequest request, ICustomItem item, string parameter, DataValue newValue)
    {
        var paramsToSet = new MutableDataContainer();
        paramsToSet.SetValue(parameter, newValue);
        SetExistingItemParameters(request, item, paramsToSet);
    }

    public void RemoveExistingItemParameter(GameProfileModificationRequest request, ICustomItem item, string parameter) =>
        RemoveExistingItemParameters(request, item, [parameter]);

    /// <summary>
    /// Removes the whole item, while RemoveExistingItemParameter takes a single parameter from it.
    /// </summary>
    public void RemoveItem(GameProfileModificationRequest request, ICustomItem item) =>
        request.AddItem(new ProfileRequestItemRemoveCustomItem(Type, item.InstanceID));
}
