using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Server.Store;

namespace Vell.Server.Changes;

/// <summary>Makes sure that purchases are granted only once, and only to the player to whom the receipt belongs.</summary>
static class Purchases
{
    /// <summary>Marks the modification's purchases as granted. Returns true if they already were.</summary>
    public static bool TestAndSetGranted(Change change)
    {
        // Several units of a product that are bought together share one order.
        var orders = (change.RequestedChanges.GetDataContainerListValue("iaps") ?? []).Select(purchase => FindPaidOrder(change, purchase)).Distinct().ToList();
        // A modification that adds nothing needs no purchase: the game also uses this reason to record how much a player has spent.
        bool givesSomething = change.RequestedChanges.GetKeys().Any(static key => key.StartsWith("added", StringComparison.Ordinal));
        if (givesSomething && orders.Count == 0 && change.Reason == ProfileModificationReason.ShopRealMoney)
            throw RefusedChangeException.Illegal("the receipt of a purchase is missing");
        int alreadyGranted = orders.Count(order => !order.TryGrant(change.Database));
        // It is unknown which of the rewards belong to the purchases that haven't been granted yet.
        if (alreadyGranted > 0 && alreadyGranted < orders.Count) throw RefusedChangeException.Illegal("only some of the purchases were granted before");
        return alreadyGranted > 0;
    }

    static StoreOrder FindPaidOrder(Change change, IDataContainer purchase)
    {
        var order = StoreOrder.Find(change.Database, change.Account, purchase.RequireText("transactionID"));
        var receipt = purchase.GetDataContainerValue("receipt");
        return order?.MatchesReceipt(purchase.RequireText("sku"), receipt?.GetStringValue("receipt-data"), receipt?.GetStringValue("receipt-signature")) == true
            ? order : throw RefusedChangeException.Illegal("a purchase has no valid receipt");
    }
}
