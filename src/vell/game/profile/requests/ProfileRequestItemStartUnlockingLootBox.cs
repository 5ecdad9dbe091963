using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <inheritdoc cref="ProfileRequestItemEquipCharacter"/>
public sealed class ProfileRequestItemStartUnlockingLootBox(string instanceID)
    : ProfileItemInventoryItemInstance(instanceID), IGameProfileModRequestItem
{
    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        rootContainer.SetValue("startLootBoxUnlocking", InstanceID!);
}
