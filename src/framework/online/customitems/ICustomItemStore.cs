namespace Vantrel.Online.CustomItems;

/// <summary>The custom items that the server has confirmed: records in the player's profile that features of the game keep there, each with a type and an ID.</summary>
public interface ICustomItemStore
{
    ICustomItem? GetItem(string type, string instanceID);

    /// <summary>Never null, so that listeners can be added before the first item of a type exists.</summary>
    ITypedCustomItemStore GetItemStore(string type);
}
