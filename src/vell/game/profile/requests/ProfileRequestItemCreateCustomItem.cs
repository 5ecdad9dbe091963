/*
 * Asks the server to create a custom item, which the inherited writer describes in a new entry of
 * the request's createdCustomItem list.
 */
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemCreateCustomItem(string type, string instanceID, IMutableDataContainer? paramsToSet = null)
    : ProfileItemCreateCustomItem(type, instanceID, paramsToSet), IGameProfileModRequestItem
{
    /// <summary>
    /// The parameter keys have to pass AreAllowed on top of the base check.
    /// </summary>
    public override bool IsValid => base.IsValid && AreAllowed(ParamsToSet.GetKeys());

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        WriteIntoDataContainer(ProfileRequestItemHelper.CreateNewContainerInObjList("createdCustomItem", rootContainer));
}
