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
    public void A_receipt_is_good_for_its_player_product_and_transaction_and_only_once()
    {
        string jar = Buy(player, "gems.jar", "a"), pocket = Buy(player, "gems.pocket", "b");
        Assert.Equal(jar, Buy(player, "gems.jar", "a"));
        var thief = new TestPlayer(server.Address);
        thief.Start();

        Assert.Equal(508, Grant(thief, "gems.jar", "a", jar).Status);
        Assert.Equal(508, Grant(player, "gems.beacon", "a", jar).Status);
        Assert.Equal(508, Grant(player, "gems.pocket", "b", jar).Status);
        Assert.Equal(508, Grant(player, "gems.pocket", "c", pocket).Status);
        Assert.Equal(508, Grant(player, "gems.pocket", "b", "{}").Status);
        Assert.Equal(508, player.Modify($"{{{Gems}}}", "ShopRealMoney").Status);
        Assert.Contains("'totalAmount':500", Grant(player, "gems.jar", "a", jar).Changes);
        Assert.Equal((100, "{}"), Grant(player, "gems.jar", "a", jar));

        // Beside one that was granted, another isn't used up for nothing.
        Assert.Equal(508, player.Modify($"{{{Gems},'iaps':[{Purchase("gems.jar", "a", jar)},{Purchase("gems.pocket", "b", pocket)}]}}", "ShopRealMoney").Status);
        Assert.Contains("'totalAmount':1000", Grant(player, "gems.pocket", "b", pocket).Changes);

        // Two units of one order.
        string unit = Purchase("gems.pocket", "d", Buy(player, "gems.pocket", "d"));
        Assert.Contains("'totalAmount':1500", player.Modify($"{{{Gems},'iaps':[{unit},{unit}]}}", "ShopRealMoney").Changes);
    }

    [Fact]
    public void Nothing_is_sold_where_the_store_is_off_or_what_it_does_not_have()
    {
        Assert.Equal("", Buy(player, "moon", "a"));
        using var alone = new TestServer(options => options.HasStore = new ServerOptions().HasStore);
        var other = new TestPlayer(alone.Address);
        other.Start();
        Assert.Equal("{}", other.Ask("storeorders", "{'requestType':'OPEN'}", other.Token).Data!.ToJSON());
        Assert.Equal("", Buy(other, "gems.jar", "a"));
    }

    /// <summary>Answers with the receipt as the game hands it in.</summary>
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
