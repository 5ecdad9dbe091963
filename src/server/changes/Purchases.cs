using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Server.Store;

namespace Vell.Server.Changes;

/// <summary>What was paid for with money is granted once, and only to whom the receipt belongs.</summary>
static class Purchases
{
    /// <summary>Marks the modification's purchases as granted; true when they were before.</summary>
    public static bool TestAndSetGranted(Change change)
    {
        // Each unit of what was bought together comes with the same order.
        var orders = (change.RequestedChanges.GetDataContainerListValue("iaps") ?? []).Select(purchase => FindPaidOrder(change, purchase)).Distinct().ToList();
        // A mark of what somebody spends comes by itself.
        bool givesSomething = change.RequestedChanges.GetKeys().Any(static key => key.StartsWith("added", StringComparison.Ordinal));
        if (givesSomething && orders.Count == 0 && change.Reason == ProfileModificationReason.ShopRealMoney)
            throw RefusedChangeException.Illegal("nothing was paid for");
        int granted = orders.Count(order => !order.TryGrant(change.Database));
        // Nobody could tell which of the rewards are still to come.
        if (granted > 0 && granted < orders.Count) throw RefusedChangeException.Illegal("some of the purchases were granted before");
        return granted > 0;
    }

    static StoreOrder FindPaidOrder(Change change, IDataContainer purchase)
    {
        var order = StoreOrder.Find(change.Database, change.Account, purchase.Text("transactionID"));
        var receipt = purchase.GetDataContainerValue("receipt");
        return order?.MatchesReceipt(purchase.Text("sku"), receipt?.GetStringValue("receipt-data"), receipt?.GetStringValue("receipt-signature")) == true
            ? order : throw RefusedChangeException.Illegal("a purchase has no valid receipt");
    }
}
