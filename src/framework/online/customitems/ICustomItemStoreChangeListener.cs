namespace Vantrel.Online.CustomItems;

public interface ICustomItemStoreChangeListener
{
    /// <summary>Also for an item that took the place of another with its id.</summary>
    void ItemCreated(ICustomItem item);
    void ItemUpdated(CustomItemUpdate update);
    void ItemRemoved(ICustomItem item);
}
