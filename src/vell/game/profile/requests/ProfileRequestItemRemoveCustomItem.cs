/*
 * Asks the server to remove a custom item, which the inherited writer describes in a new entry of
 * the removedCustomItem list.
 */
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemRemoveCustomItem(string type, string instanceID)
    : ProfileItemCustomItem(type, instanceID), IGameProfileModRequestItem
{
    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        WriteIntoDataContainer(ProfileRequestItemHelper.CreateNewContainerInObjList("removedCustomItem", rootContainer));
}
