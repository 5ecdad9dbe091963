/*
 * Copies a character's new level from a server response into the local inventory.
 */
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemLevelUpCharacter(Inventory inventory)
    : ProfileItemInventoryItemInstance, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public int DeltaLevel { get; private set; }
    public int NewLevel { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        // The properties are assigned only after all three reads succeed, so a failed parse leaves
        // them unchanged.
        if (!container.TryGetStringValue("instanceID", out string? instanceID)
            || !container.TryGetIntValue("deltaLevel", out int deltaLevel)
            || !container.TryGetIntValue("newLevel", out int newLevel)) return false;
        (InstanceID, DeltaLevel, NewLevel) = (instanceID, deltaLevel, newLevel);
        return true;
    }

    /// <summary>
    /// Passes the absolute level, not the delta: with deltaLevel 2 and newLevel 7, the inventory is
    /// given 7.
    /// </summary>
    public void ApplyLocalChanges() => inventory.SetCharacterLevel(InstanceID!, NewLevel);
}
