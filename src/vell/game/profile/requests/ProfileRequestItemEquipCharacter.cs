using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>If a request contains several of these, the last one counts. An empty id is invalid, so a slot without a hero isn't sent.</summary>
public sealed class ProfileRequestItemEquipCharacter(string? instanceID)
    : ProfileItemInventoryItemInstance(instanceID), IGameProfileModRequestItem
{
    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        rootContainer.SetValue("characterLoadout", new List<string> { InstanceID! });
}
