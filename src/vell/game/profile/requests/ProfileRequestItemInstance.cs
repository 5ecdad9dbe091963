using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>A change that only needs the id of an owned item. The root key names the list of such ids in the request.</summary>
public abstract class ProfileRequestItemInstance(string rootKey, string? instanceID)
    : ProfileItemInventoryItemInstance(instanceID), IGameProfileModRequestItem
{
    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        ProfileRequestItemHelper.AddStringToStringList(rootKey, rootContainer, InstanceID!);
}
