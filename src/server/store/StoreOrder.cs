using Vell.Framework.Data;
using Vell.Server.Storage;

namespace Vell.Server.Store;

/// <summary>A product that a player has paid for. Must be used within a database transaction.</summary>
sealed record StoreOrder(string Id, string Account, string Sku, string Signature)
{
    const string SelectOrders = "SELECT id, account, sku, signature FROM store_order";

    /// <summary>The receipt, which names the order, its owner and the product. It is only valid with the order's signature, which can't be guessed.</summary>
    string Receipt
    {
        get
        {
            var receipt = new MutableDataContainer();
            receipt.SetValue("orderId", Id);
            receipt.SetValue("accountId", Account);
            receipt.SetValue("productId", Sku);
            return receipt.ToJSON()!;
        }
    }

    /// <summary>Also null if the order belongs to another player.</summary>
    public static StoreOrder? Find(Database database, string account, string id) =>
        Read(database, $"{SelectOrders} WHERE account = $1 AND id = $2", account, id).FirstOrDefault();

    /// <summary>Returns the orders that the game hasn't confirmed yet. It confirms an order once the player has received the product.</summary>
    public static List<StoreOrder> FindUnconfirmed(Database database, string account) =>
        Read(database, $"{SelectOrders} WHERE account = $1 AND is_confirmed = 0", account);

    public bool MatchesReceipt(string sku, string? receipt, string? signature) => sku == Sku && receipt == Receipt && signature == Signature;

    /// <summary>Returns false if the order has already been granted.</summary>
    public bool TryGrant(Database database) => database.Run("UPDATE store_order SET is_granted = 1 WHERE id = $1 AND is_granted = 0", Id) > 0;

    public IMutableDataContainer ToContainer()
    {
        var receipt = new MutableDataContainer();
        receipt.SetValue("json", Receipt);
        receipt.SetValue("signature", Signature);
        var order = new MutableDataContainer();
        order.SetValue("transactionID", Id);
        order.SetValue("sku", Sku);
        order.SetValue("receipt", receipt);
        return order;
    }

    static List<StoreOrder> Read(Database database, string sql, params ReadOnlySpan<object?> values) =>
        database.Read(sql, static row => new StoreOrder(row.GetString(0), row.GetString(1), row.GetString(2), row.GetString(3)), values);
}
