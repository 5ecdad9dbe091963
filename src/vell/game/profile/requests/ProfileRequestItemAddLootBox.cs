/*
 * Writes a new crystal under "addedLootBoxes" with its ids and ready flag; the unlock date and
 * timer reduction are not sent.
 */
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemAddLootBox(string baseID, string instanceID, bool readyToOpen)
    : ProfileItemLootBox(baseID, instanceID, readyToOpen), IGameProfileModRequestItem
{
    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        WriteIntoDataContainer(ProfileRequestItemHelper.CreateNewContainerInObjList("addedLootBoxes", rootContainer));
}
