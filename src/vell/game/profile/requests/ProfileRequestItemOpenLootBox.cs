using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>Changes nothing in the profile: it tells analytics that a box was opened. What was in the box are items of their own.</summary>
public sealed class ProfileRequestItemOpenLootBox(string instanceID, int secondsRemaining)
    : ProfileItemInventoryItemInstance(instanceID), IGameProfileModRequestItem
{
    /// <summary>Of the box's timer, when it was opened.</summary>
    public int SecondsRemaining => secondsRemaining;

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) { }
}
