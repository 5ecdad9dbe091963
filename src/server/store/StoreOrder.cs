using Vell.Framework.Data;
using Vell.Server.Storage;

namespace Vell.Server.Store;

/// <summary>Something that a player has paid for. To be used within a turn of the database.</summary>
sealed record StoreOrder(string Id, string Account, string Sku, string Signature)
{
    const string Columns = "SELECT id, account, sku, signature FROM store_order";

    /// <summary>Says for whom and what it is; nobody can guess the signature that goes with it.</summary>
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

    /// <summary>Null also when it belongs to another player.</summary>
    public static StoreOrder? Find(Database database, string account, string id) =>
        Read(database, $"{Columns} WHERE account = $1 AND id = $2", account, id).FirstOrDefault();

    public static List<StoreOrder> FindOpen(Database database, string account) =>
        Read(database, $"{Columns} WHERE account = $1 AND is_confirmed = 0", account);

    public bool MatchesReceipt(string sku, string? receipt, string? signature) => sku == Sku && receipt == Receipt && signature == Signature;

    /// <summary>False when the player has it already.</summary>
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
