/*
 * Writes a currency gain under "addedCurrency" when the request is serialized.
 */
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemAddCurrency(CurrencyType currencyType, int deltaAmount)
    : ProfileItemCurrency(currencyType, deltaAmount), IGameProfileModRequestItem
{
    /// <summary>
    /// Stricter than the base class, which accepts any change but zero: -5 is valid there, not
    /// here.
    /// </summary>
    public override bool IsValid => DeltaAmount > 0;

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        WriteIntoDataContainer(ProfileRequestItemHelper.CreateNewContainerInObjList("addedCurrency", rootContainer));
}
