/*
 * Holds what owned items have in common: a fixed instance id and an observable flag for whether
 * the item is new.
 */
using Kestra.Vantrel.Util;

namespace Vell.Game.Model;

public interface IInventoryItemInformation
{
    string InstanceID { get; }

    /// <summary>Whether the player has not looked at it yet.</summary>
    IDiscernibleValue<bool> IsNew { get; }
}

public sealed class MutableInventoryItemInformation : IInventoryItemInformation
{
    public MutableInventoryItemInformation(string? instanceID, bool isNew)
    {
        // Records may return a null id, so it is checked here, and holders can rely on a non-empty
        // InstanceID. An empty id also throws ArgumentNullException.
        if (string.IsNullOrEmpty(instanceID))
            throw new ArgumentNullException(nameof(instanceID), "MutableInventoryItemInformation: instanceID cannot be null or empty");
        (InstanceID, IsNew) = (instanceID, new(isNew));
    }

    public string InstanceID { get; }
    public DiscernibleStruct<bool> IsNew { get; }

    IDiscernibleValue<bool> IInventoryItemInformation.IsNew => IsNew;
}
