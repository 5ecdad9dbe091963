using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>Tells analytics that a loot box was opened. It isn't sent to the server: the contents of the box are separate items.</summary>
public sealed class ProfileRequestItemOpenLootBox(string instanceID, int secondsRemaining)
    : ProfileItemInventoryItemInstance(instanceID), IGameProfileModRequestItem
{
    /// <summary>How much time the box's timer had left when the box was opened.</summary>
    public int SecondsRemaining => secondsRemaining;

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) { }
}
