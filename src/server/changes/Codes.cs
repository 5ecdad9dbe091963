/*
 * Redeems codes that the server's options define and grants what they contain. Redeem looks the
 * code up, records its use in the database, and calls Grant only if that use is new. Grant passes
 * its gifts through Change.Apply, so they are checked, stored and reported like requested ones.
 */
using System.Security.Cryptography;
using Vell.Framework.Data;
using Vell.Game.Model;

namespace Vell.Server.Changes;

static class Codes
{
    public static void Redeem(Change change, IMutableDataContainer entry)
    {
        string text = entry.RequireText("code");
        if (!change.Options.Codes.TryGetValue(text, out var code))
        {
            // An unknown code is answered, not refused, so the other changes of the modification
            // still count.
            entry.SetValue("state", "INVALID");
            return;
        }
        entry.SetValue("type", code.IsShared ? "MULTI" : "SINGLE");
        entry.SetValue("sku", code.Sku);
        // A single-use code is stored without an account, so that the table's primary key rejects a second use by any player.
        bool isNew = change.Database.Run(
            "INSERT INTO redeemed_code (code, account) VALUES ($1, $2) ON CONFLICT DO NOTHING", text, code.IsShared ? change.Account : "") > 0;
        // A conflict inserts no row, so the count of 0 means that the code was used before.
        entry.SetValue("state", isNew ? "REDEEMED" : "USED");
        if (isNew) Grant(change, code);
    }

    static void Grant(Change change, RedeemableCode code)
    {
        GiveCurrency(change, CurrencyType.BasicCurrency, code.BasicCurrency);
        GiveCurrency(change, CurrencyType.PremiumCurrency, code.PremiumCurrency);
        foreach (string baseId in code.LootBoxes)
        {
            var box = new MutableDataContainer();
            box.SetValue("baseID", baseId);
            // The ID needs a random part because AddNew refuses one that the player already has.
            box.SetValue("instanceID", "lootbox-" + RandomNumberGenerator.GetHexString(16));
            box.SetValue("readyToOpen", true);
            change.Apply("addedLootBoxes", box, Collection.AddLootBox);
        }
    }

    static void GiveCurrency(Change change, CurrencyType type, int amount)
    {
        // A code that holds only crystals adds no currency entry to the response.
        if (amount == 0) return;
        var gift = new MutableDataContainer();
        gift.SetValue("currencyType", CurrencySerializationHelper.ConvertToSafeString(type));
        gift.SetValue("deltaAmount", amount);
        change.Apply("addedCurrency", gift, Wallet.Give);
    }
}
