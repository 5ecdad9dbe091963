/*
 * Reads the balance of one currency from the complete profile, as a total and not as a change.
 */
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>The player's amount of one currency.</summary>
public sealed class ProfileRetrievalItemCurrency : IGameProfileRetrievalItem, IProfileResponseDataContainerItem
{
    public CurrencyType CurrencyType { get; private set; }
    public int TotalAmount { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        // An unknown currency name fails the parse just like a missing field, and neither property
        // is changed.
        if (!container.TryGetStringValue("currencyType", out string? name) || !container.TryGetIntValue("totalAmount", out int total)
            || !CurrencySerializationHelper.TryConvertToEnumFromSafeString(name, out var type)) return false;
        (CurrencyType, TotalAmount) = (type, total);
        return true;
    }
}
