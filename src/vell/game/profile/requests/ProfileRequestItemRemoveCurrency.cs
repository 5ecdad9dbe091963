using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>The amount is negative, both here and in the request to the server.</summary>
public sealed class ProfileRequestItemRemoveCurrency(CurrencyType currencyType, int deltaAmount)
    : ProfileItemCurrency(currencyType, deltaAmount), IGameProfileModRequestItem
{
    public override bool IsValid => DeltaAmount < 0;

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        WriteIntoDataContainer(ProfileRequestItemHelper.CreateNewContainerInObjList("removedCurrency", rootContainer));
}
