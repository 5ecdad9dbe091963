using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemLevelUpCharacter(Inventory inventory)
    : ProfileItemInventoryItemInstance, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public int DeltaLevel { get; private set; }
    public int NewLevel { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer dcItem)
    {
        if (!dcItem.TryGetStringValue("instanceID", out string? instanceID)
            || !dcItem.TryGetIntValue("deltaLevel", out int deltaLevel)
            || !dcItem.TryGetIntValue("newLevel", out int newLevel)) return false;
        (InstanceID, DeltaLevel, NewLevel) = (instanceID, deltaLevel, newLevel);
        return true;
    }

    public void ApplyLocalChanges() => inventory.SetCharacterLevel(InstanceID!, NewLevel);
}
