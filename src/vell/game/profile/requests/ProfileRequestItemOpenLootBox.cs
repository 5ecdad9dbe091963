using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>Only analytics hear of it; what was in the box are items of their own.</summary>
public sealed class ProfileRequestItemOpenLootBox(string instanceID, int secondsRemaining)
    : ProfileItemInventoryItemInstance(instanceID), IGameProfileModRequestItem
{
    /// <summary>Of the box's timer, when it was opened.</summary>
    public int SecondsRemaining => secondsRemaining;

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) { }
}
