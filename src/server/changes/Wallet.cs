/*
 * Changes a player's currency balances. Give and Take differ only in the sign that they demand of
 * the amount, and Add does the rest for both.
 */
using Vell.Framework.Data;
using Vell.Game.Model;
using Vell.Server.Players;

namespace Vell.Server.Changes;

static class Wallet
{
    public static void Give(Change change, IMutableDataContainer entry) => Add(change, entry, entry.RequireNumber("deltaAmount", least: 1));

    public static void Take(Change change, IMutableDataContainer entry) => Add(change, entry, entry.RequireNumber("deltaAmount", most: -1));

    static void Add(Change change, IMutableDataContainer entry, int delta)
    {
        string type = entry.RequireText("currencyType");
        if (!CurrencySerializationHelper.TryConvertToEnumFromSafeString(type, out _)) throw RefusedChangeException.Malformed($"there is no currency '{type}'");
        // A currency without a record counts as 0.
        int total = change.AddChecked(change.Profile.Find(PlayerProfile.Currencies, type)?.GetIntValue("totalAmount") ?? 0, delta);
        entry.SetValue("totalAmount", total);
        // The total must already be in the entry, because it is copied from there. The requested
        // difference isn't stored.
        change.Profile.Save(PlayerProfile.Currencies, type, entry.CopyOnly("currencyType", "totalAmount"));
    }
}
