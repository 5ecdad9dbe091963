
namespace Vell.Server.Changes;

/// <summary>What was paid for with money is granted once.</summary>
static class Purchases
{
    /// <summary>Remembers the modification's purchases; true when one of them was granted before.</summary>
    public static bool AreKnown(Change change)
    {
        bool isKnown = false;
        foreach (var purchase in change.Asked.GetDataContainerListValue("iaps") ?? [])
        {
            string id = purchase.Text("transactionID");
            if (id.Length == 0) throw RefusedChange.Malformed("a purchase needs a transaction");
            isKnown |= change.Database.Run("INSERT INTO purchase (id, account) VALUES ($1, $2) ON CONFLICT DO NOTHING", id, change.Account) == 0;
        }
        return isKnown;
    }
}
