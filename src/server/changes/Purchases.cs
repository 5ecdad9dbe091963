using Vell.Server.Store;

namespace Vell.Server.Changes;

/// <summary>What was paid for with money is granted once, and only to whom the receipt belongs.</summary>
static class Purchases
{
    /// <summary>Marks the modification's purchases as granted; true when one of them was before.</summary>
    public static bool AreGranted(Change change)
    {
        bool isGranted = false;
        foreach (var purchase in change.Asked.GetDataContainerListValue("iaps") ?? [])
        {
            var order = StoreOrder.Find(change.Database, change.Account, purchase.Text("transactionID"));
            var receipt = purchase.GetDataContainerValue("receipt");
            if (order?.Proves(purchase.Text("sku"), receipt?.GetStringValue("receipt-data"), receipt?.GetStringValue("receipt-signature")) != true)
                throw RefusedChange.Illegal("a purchase has no valid receipt");
            isGranted |= !order.TryGrant(change.Database);
        }
        return isGranted;
    }
}
