using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>If a request contains several of these, the last one counts.</summary>
public sealed class ProfileRequestItemStartUnlockingLootBox(string instanceID)
    : ProfileItemInventoryItemInstance(instanceID), IGameProfileModRequestItem
{
    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        rootContainer.SetValue("startLootBoxUnlocking", InstanceID!);
}
