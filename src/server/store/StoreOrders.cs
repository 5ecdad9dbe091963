using System.Security.Cryptography;
using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Server.Players;
using Vell.Server.Storage;

namespace Vell.Server.Store;

/// <summary>The game's own store. It takes no money, and sells products only if <see cref="ServerOptions.HasStore"/> is set.</summary>
sealed class StoreOrders(Database database, ServerOptions options)
{
    const int SignatureLength = 64, LongestId = 100;

    /// <summary>The maximum number of unconfirmed orders per player. Games confirm each order as soon as they have received it.</summary>
    const int MostOpen = 100;

    public PlainResponse Answer(IReadOnlyList<LocalStoreProduct> products, Session session, IDataContainer request)
    {
        var answer = new MutableDataContainer();
        if (options.HasStore) database.RunInTransaction(() => Answer(products, session.Account, request, answer));
        return new((int)ProfileStatusCode.Success, answer);
    }

    void Answer(IReadOnlyList<LocalStoreProduct> products, string account, IDataContainer request, MutableDataContainer answer)
    {
        string id = request.GetStringValue("transactionID", "");
        switch (request.GetStringValue("requestType"))
        {
            case "OPEN":
                answer.SetValue("products", products.Select(Describe).ToList());
                answer.SetValue("orders", StoreOrder.FindOpen(database, account).ConvertAll(static order => order.ToContainer()));
                break;
            case "BUY":
                string sku = request.GetStringValue("sku", "");
                if (id.Length is 0 or > LongestId || StoreOrder.FindOpen(database, account).Count >= MostOpen || products.All(product => product.Sku != sku)) break;
                // A repeated request gets the same order.
                database.Run(
                    "INSERT INTO store_order (id, account, sku, signature) VALUES ($1, $2, $3, $4) ON CONFLICT DO NOTHING",
                    id, account, sku, RandomNumberGenerator.GetHexString(SignatureLength));
                if (StoreOrder.Find(database, account, id) is { } order) answer.SetValue("order", order.ToContainer());
                break;
            case "CONFIRM":
                database.Run("UPDATE store_order SET is_confirmed = 1 WHERE id = $1 AND account = $2 AND is_granted = 1", id, account);
                break;
        }
    }

    static IMutableDataContainer Describe(LocalStoreProduct product)
    {
        var entry = new MutableDataContainer();
        entry.SetValue("sku", product.Sku);
        entry.SetValue("price", product.Price);
        return entry;
    }
}
