namespace Vantrel.Online.CustomItems;

public interface ICustomItemStoreChangeListener
{
    /// <summary>Also called when a new item replaces one with the same ID.</summary>
    void ItemCreated(ICustomItem item);
    void ItemUpdated(CustomItemUpdate update);
    void ItemRemoved(ICustomItem item);
}
