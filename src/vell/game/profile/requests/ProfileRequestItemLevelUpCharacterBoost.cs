/*
 * Raises the level of one boost slot of an owned hero. It builds its own entry instead of using
 * ProfileRequestItemDelta, because the entry also needs the slot index.
 */
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemLevelUpCharacterBoost(string instanceID, int slotIndex, int deltaLevel)
    : ProfileItemInventoryItemInstance(instanceID), IGameProfileModRequestItem
{
    public int SlotIndex { get; set; } = slotIndex;
    public int DeltaLevel { get; set; } = deltaLevel;

    /// <summary>
    /// Slots count from 0, so slot 0 is valid, but a level change of 0 isn't.
    /// </summary>
    public override bool IsValid => base.IsValid && SlotIndex >= 0 && DeltaLevel > 0;

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer)
    {
        var entry = ProfileRequestItemHelper.CreateNewContainerInObjList("levelUpCharacterBoosts", rootContainer);
        entry.SetValue("instanceID", InstanceID!);
        entry.SetValue("slotIndex", SlotIndex);
        entry.SetValue("deltaLevel", DeltaLevel);
    }
}
