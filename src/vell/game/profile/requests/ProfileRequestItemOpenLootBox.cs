using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>Tells analytics that a crystal (a loot box) was opened. It isn't sent to the server: the contents of the crystal are separate items.</summary>
public sealed class ProfileRequestItemOpenLootBox(string instanceID, int secondsRemaining)
    : ProfileItemInventoryItemInstance(instanceID), IGameProfileModRequestItem
{
    /// <summary>How much time the crystal's timer had left when the crystal was opened.</summary>
    public int SecondsRemaining => secondsRemaining;

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) { }
}
