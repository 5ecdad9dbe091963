/*
 * Asks the server to set, increment or remove parameters of a custom item, in a new entry of the
 * updatedCustomItem list.
 */
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemUpdateCustomItem(
    string type, string instanceID, IMutableDataContainer? paramsToSet, IMutableDataContainer? paramsToIncrement, List<string>? paramsToRemove)
    : ProfileItemUpdateCustomItem(type, instanceID, paramsToSet, paramsToIncrement, paramsToRemove), IGameProfileModRequestItem
{
    /// <summary>
    /// Both the keys to set and the keys to remove have to pass AreAllowed.
    /// </summary>
    public override bool IsValid => base.IsValid && AreAllowed(ParamsToSet.GetKeys()) && AreAllowed(ParamsToRemove);

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        WriteIntoDataContainer(ProfileRequestItemHelper.CreateNewContainerInObjList("updatedCustomItem", rootContainer));
}
