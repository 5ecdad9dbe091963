namespace Vell.Game.Shop;

/// <summary>Loads the shop's authored offers, sales and banners: first those that come with the game, then those of live content in its order.</summary>
sealed class ShopRecords(Resources resources, LiveOpsPayloadCollection? payloads, DateTime now)
{
    public List<ShopRecord<T>> Load<T>(string folder) where T : Asset
    {
        var records = resources.LoadAll<T>("ScriptableObjects/Shop/" + folder).Select(record => new ShopRecord<T>(record, Expiry: null));
        var live = from payload in payloads?.OrderedPayloads ?? []
                   let end = payload.MainBundle.Meta.GetNextUnavailableTimeUTC(now)
                   from record in payload.MainBundle.LoadAll<T>()
                   select new ShopRecord<T>(record, end is { } time ? new(time) : null);
        return [.. records, .. live];
    }

    /// <summary>Returns the sales by the ids of their offers. If an offer has several, the last one counts.</summary>
    public Dictionary<string, ShopRecord<T>> LoadSales<T>() where T : VellSale
    {
        var sales = new Dictionary<string, ShopRecord<T>>();
        foreach (var sale in Load<T>("Sales"))
            foreach (string id in sale.Record.ItemsOnSale) sales[id] = sale;
        return sales;
    }
}

/// <param name="Expiry">When the live content that contains the record ends; null if the record stays for good.</param>
sealed record ShopRecord<T>(T Record, ExpiryTime? Expiry);
