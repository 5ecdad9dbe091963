using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>The player's amount of one currency.</summary>
public sealed class ProfileRetrievalItemCurrency : IGameProfileRetrievalItem, IProfileResponseDataContainerItem
{
    public CurrencyType CurrencyType { get; private set; }
    public int TotalAmount { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer dcItem)
    {
        if (!dcItem.TryGetStringValue("currencyType", out string? name) || !dcItem.TryGetIntValue("totalAmount", out int total)
            || !CurrencySerializationHelper.TryConvertToEnumFromSafeString(name, out var type)) return false;
        (CurrencyType, TotalAmount) = (type, total);
        return true;
    }
}
