namespace Vantrel.Online.CustomItems;

/// <summary>The custom items of one type: records that a feature of the game keeps in the player's online profile.</summary>
public interface ITypedCustomItemStore
{
    string Type { get; }
    int Count { get; }
    ICustomItem? GetItem(string instanceID);
    IEnumerable<ICustomItem> GetAllItems();

    /// <summary>A listener that is added twice is notified twice.</summary>
    void AddChangeListener(ICustomItemStoreChangeListener listener);
    void RemoveChangeListener(ICustomItemStoreChangeListener listener);
}
