/*
 * Sends a code to redeem, in an entry of its own in the request's redeemCodes list. A null or
 * empty code is invalid.
 */
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemRedeemCode(string code) : IGameProfileModRequestItem
{
    public string Code => code;

    public bool IsValid => !string.IsNullOrEmpty(code);

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        ProfileRequestItemHelper.CreateNewContainerInObjList("redeemCodes", rootContainer).SetValue("code", code);
}
