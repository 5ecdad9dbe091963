namespace Vantrel.Online.CustomItems;

/// <summary>The custom items that the server has confirmed.</summary>
public interface ICustomItemStore
{
    ICustomItem? GetItem(string type, string instanceID);

    /// <summary>Never null, so that one can listen for the first item of a type.</summary>
    ITypedCustomItemStore GetItemStore(string type);
}
