namespace Vell.Server.Tests.Store;

public sealed class StoreOrderTests : IDisposable
{
    /// <summary>What the game asks for with each purchase. The server doesn't check how many gems belong to a product.</summary>
    const string AddGems = "'addedCurrency':[{'currencyType':'PremiumCurrency','deltaAmount':500}]";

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
        string jarReceipt = Buy(player, "gems.jar", transaction: "a"), pocketReceipt = Buy(player, "gems.pocket", transaction: "b");
        // A repeated order gets the same receipt.
        Assert.Equal(jarReceipt, Buy(player, "gems.jar", "a"));
        var otherPlayer = new TestPlayer(server.Address);
        otherPlayer.Start();

        Assert.Equal(Status.IllegalChange, Grant(otherPlayer, "gems.jar", "a", jarReceipt).Status);
        Assert.Equal(Status.IllegalChange, Grant(player, "gems.beacon", "a", jarReceipt).Status);
        Assert.Equal(Status.IllegalChange, Grant(player, "gems.pocket", "b", jarReceipt).Status);
        Assert.Equal(Status.IllegalChange, Grant(player, "gems.pocket", "c", pocketReceipt).Status);
        Assert.Equal(Status.IllegalChange, Grant(player, "gems.pocket", "b", "{}").Status);
        Assert.Equal(Status.IllegalChange, player.Modify($"{{{AddGems}}}", "ShopRealMoney").Status);
        Assert.Contains("'totalAmount':500", Grant(player, "gems.jar", "a", jarReceipt).Changes);
        // The game asks again until the purchase is confirmed. That succeeds, but grants nothing.
        Assert.Equal((Status.Success, "{}"), Grant(player, "gems.jar", "a", jarReceipt));

        // Together with a used receipt, a new one is refused as well, so that it isn't used up for nothing.
        Assert.Equal(Status.IllegalChange, player.Modify($"{{{AddGems},'iaps':[{Purchase("gems.jar", "a", jarReceipt)},{Purchase("gems.pocket", "b", pocketReceipt)}]}}", "ShopRealMoney").Status);
        Assert.Contains("'totalAmount':1000", Grant(player, "gems.pocket", "b", pocketReceipt).Changes);

        // The same receipt twice stands for two units of one order.
        string unit = Purchase("gems.pocket", "d", Buy(player, "gems.pocket", "d"));
        Assert.Contains("'totalAmount':1500", player.Modify($"{{{AddGems},'iaps':[{unit},{unit}]}}", "ShopRealMoney").Changes);
    }

    [Fact]
    public void Nothing_is_sold_if_the_store_is_switched_off_or_does_not_have_the_product()
    {
        Assert.Equal("", Buy(player, "moon", "a"));
        // The store is switched off by default.
        using var serverWithoutStore = new TestServer(options => options.HasStore = new ServerOptions().HasStore);
        var guest = new TestPlayer(serverWithoutStore.Address);
        guest.Start();
        Assert.Equal("{}", guest.Ask("storeorders", "{'requestType':'OPEN'}", guest.Token).Data!.ToJSON());
        Assert.Equal("", Buy(guest, "gems.jar", "a"));
    }

    /// <summary>Orders a product and returns the receipt in the form in which the game submits it. Empty if the order was refused.</summary>
    static string Buy(TestPlayer player, string sku, string transaction)
    {
        var (_, response) = player.Ask("storeorders", $"{{'requestType':'BUY','sku':'{sku}','transactionID':'{transaction}'}}", player.Token);
        return response!.GetDataContainerValue("order")?.GetDataContainerValue("receipt")!.ToJSON()!
            .Replace("\"json\"", "\"receipt-data\"").Replace("\"signature\"", "\"receipt-signature\"") ?? "";
    }

    /// <summary>Asks the server to add the gems of a purchase.</summary>
    static (int Status, string Changes) Grant(TestPlayer player, string sku, string transaction, string receipt) =>
        player.Modify($"{{{AddGems},'iaps':[{Purchase(sku, transaction, receipt)}]}}", "ShopRealMoney");

    static string Purchase(string sku, string transaction, string receipt) => $"{{'transactionID':'{transaction}','sku':'{sku}','receipt':{receipt}}}";
}
