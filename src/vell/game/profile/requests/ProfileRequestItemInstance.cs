using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>A change that needs no more than to name something owned.</summary>
public abstract class ProfileRequestItemInstance(string rootKey, string? instanceID)
    : ProfileItemInventoryItemInstance(instanceID), IGameProfileModRequestItem
{
    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        ProfileRequestItemHelper.AddStringToStringList(rootKey, rootContainer, InstanceID!);
}
