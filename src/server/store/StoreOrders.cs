/*
 * Answers the game's store requests from the table of orders. The public method opens one database
 * transaction, and the private overload runs in it and fills the response that both share. OPEN
 * lists the products and the player's unconfirmed orders, BUY records an order under the id in the
 * request, and CONFIRM closes it. Between the last two, the order must be granted through
 * StoreOrder.TryGrant, because CONFIRM leaves ungranted rows alone.
 */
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
    /// <summary>
    /// The signature's length counts hex digits: 64 digits hold 32 random bytes.
    /// </summary>
    const int SignatureLength = 64, MaxIdLength = 100;

    /// <summary>The maximum number of unconfirmed orders per player. Games confirm each order as soon as they have received it.</summary>
    const int MaxUnconfirmedOrders = 100;

    public PlainResponse HandleRequest(IReadOnlyList<LocalStoreProduct> products, Session session, IDataContainer request)
    {
        var response = new MutableDataContainer();
        // The status is Success even if the store is off or a request is refused; the response
        // then just lacks the entries.
        if (options.HasStore) database.RunInTransaction(() => HandleRequest(products, session.Account, request, response));
        return new((int)ProfileStatusCode.Success, response);
    }

    void HandleRequest(IReadOnlyList<LocalStoreProduct> products, string account, IDataContainer request, MutableDataContainer response)
    {
        string id = request.GetStringValue("transactionID", "");
        switch (request.GetStringValue("requestType"))
        {
            case "OPEN":
                response.SetValue("products", products.Select(Describe).ToList());
                response.SetValue("orders", StoreOrder.FindUnconfirmed(database, account).ConvertAll(static order => order.ToContainer()));
                break;
            case "BUY":
                string sku = request.GetStringValue("sku", "");
                if (id.Length is 0 or > MaxIdLength || StoreOrder.FindUnconfirmed(database, account).Count >= MaxUnconfirmedOrders || products.All(product => product.Sku != sku)) break;
                // A repeated request gets the same order.
                database.Run(
                    "INSERT INTO store_order (id, account, sku, signature) VALUES ($1, $2, $3, $4) ON CONFLICT DO NOTHING",
                    id, account, sku, RandomNumberGenerator.GetHexString(SignatureLength));
                // Reads the stored row, so a repeated request gets the first signature, not the
                // one just generated. If the id belongs to another player, nothing was inserted
                // and nothing is found here.
                if (StoreOrder.Find(database, account, id) is { } order) response.SetValue("order", order.ToContainer());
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
