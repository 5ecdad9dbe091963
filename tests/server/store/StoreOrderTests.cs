namespace Vell.Server.Tests.Store;

public sealed class StoreOrderTests : IDisposable
{
    const string Gems = "'addedCurrency':[{'currencyType':'PremiumCurrency','deltaAmount':500}]";

    readonly TestServer server = new();
    readonly TestPlayer player;

    public StoreOrderTests()
    {
        player = new(server.Address);
        player.Start();
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_receipt_is_valid_only_once_and_only_for_its_player_product_and_transaction()
    {
        string jarReceipt = Buy(player, "gems.jar", "a"), pocketReceipt = Buy(player, "gems.pocket", "b");
        Assert.Equal(jarReceipt, Buy(player, "gems.jar", "a"));
        var thief = new TestPlayer(server.Address);
        thief.Start();

        Assert.Equal(508, Grant(thief, "gems.jar", "a", jarReceipt).Status);
        Assert.Equal(508, Grant(player, "gems.beacon", "a", jarReceipt).Status);
        Assert.Equal(508, Grant(player, "gems.pocket", "b", jarReceipt).Status);
        Assert.Equal(508, Grant(player, "gems.pocket", "c", pocketReceipt).Status);
        Assert.Equal(508, Grant(player, "gems.pocket", "b", "{}").Status);
        Assert.Equal(508, player.Modify($"{{{Gems}}}", "ShopRealMoney").Status);
        Assert.Contains("'totalAmount':500", Grant(player, "gems.jar", "a", jarReceipt).Changes);
        Assert.Equal((100, "{}"), Grant(player, "gems.jar", "a", jarReceipt));

        // Together with a used receipt, a new one is refused as well, so that it isn't used up for nothing.
        Assert.Equal(508, player.Modify($"{{{Gems},'iaps':[{Purchase("gems.jar", "a", jarReceipt)},{Purchase("gems.pocket", "b", pocketReceipt)}]}}", "ShopRealMoney").Status);
        Assert.Contains("'totalAmount':1000", Grant(player, "gems.pocket", "b", pocketReceipt).Changes);

        // The same receipt twice stands for two units of one order.
        string unit = Purchase("gems.pocket", "d", Buy(player, "gems.pocket", "d"));
        Assert.Contains("'totalAmount':1500", player.Modify($"{{{Gems},'iaps':[{unit},{unit}]}}", "ShopRealMoney").Changes);
    }

    [Fact]
    public void Nothing_is_sold_if_the_store_is_switched_off_or_does_not_have_the_product()
    {
        Assert.Equal("", Buy(player, "moon", "a"));
        using var serverWithoutStore = new TestServer(options => options.HasStore = new ServerOptions().HasStore);
        var other = new TestPlayer(serverWithoutStore.Address);
        other.Start();
        Assert.Equal("{}", other.Ask("storeorders", "{'requestType':'OPEN'}", other.Token).Data!.ToJSON());
        Assert.Equal("", Buy(other, "gems.jar", "a"));
    }

    /// <summary>Orders a product and returns the receipt in the form in which the game submits it. Empty if the order was refused.</summary>
    static string Buy(TestPlayer player, string sku, string transaction)
    {
        var (_, answer) = player.Ask("storeorders", $"{{'requestType':'BUY','sku':'{sku}','transactionID':'{transaction}'}}", player.Token);
        return answer!.GetDataContainerValue("order")?.GetDataContainerValue("receipt")!.ToJSON()!
            .Replace("\"json\"", "\"receipt-data\"").Replace("\"signature\"", "\"receipt-signature\"") ?? "";
    }

    static (int Status, string Changes) Grant(TestPlayer player, string sku, string transaction, string receipt) =>
        player.Modify($"{{{Gems},'iaps':[{Purchase(sku, transaction, receipt)}]}}", "ShopRealMoney");

    static string Purchase(string sku, string transaction, string receipt) => $"{{'transactionID':'{transaction}','sku':'{sku}','receipt':{receipt}}}";
}
