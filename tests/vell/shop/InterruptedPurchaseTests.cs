using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Ads;
using Vell.Game.Shop;
using Vell.Server;
using Vell.Server.Testing;
using Vell.Tests.Profile;

namespace Vell.Tests.Shop;

/// <summary>Tests purchases with the game's real store and server when the game ends in the middle.</summary>
public sealed class InterruptedPurchaseTests : IDisposable
{
    const string Sku = "gems.pocket";

    readonly TestServer server;
    readonly TestPlayer player;
    ServerOptions options = null!;

    public InterruptedPurchaseTests()
    {
        server = new(options => this.options = options);
        player = new(server.Address);
    }

    public void Dispose() => server.Dispose();

    /// <param name="lastRequest">The type of the request at which the game is killed. Null if it is closed after the purchase.</param>
    /// <param name="lastRequestArrives">Whether this request still reaches the server. The game never gets the response.</param>
    /// <param name="deliveries">How often the player has received the gems when the game is started again.</param>
    [Theory]
    [InlineData("BUY", false, 0)]
    [InlineData("BUY", true, 1)]
    [InlineData("GRANT", false, 1)]
    [InlineData("GRANT", true, 1)]
    [InlineData("CONFIRM", false, 1)]
    [InlineData("CONFIRM", true, 1)]
    [InlineData(null, false, 1)]
    public void A_purchase_is_delivered_exactly_once_even_if_the_game_is_killed(string? lastRequest, bool lastRequestArrives, int deliveries)
    {
        int gems;
        using (var killedGame = new Game(player, server) { LastRequest = lastRequest, LastRequestArrives = lastRequestArrives })
        {
            var purchase = killedGame.Buy(PaymentChoice.Buy);
            // When the game confirms the purchase to the store, the player has the gems already.
            Assert.Equal(lastRequest is null or "CONFIRM", purchase.IsResolved());
            gems = killedGame.GemsOfOffer;
        }
        // The second start must not deliver the gems again.
        for (int i = 0; i < 2; i++)
        {
            using var nextGame = new Game(player, server);
            Assert.Equal(deliveries * gems, nextGame.Gems);
        }
        Assert.Contains("\"orders\":[]", player.Ask("storeorders", "{'requestType':'OPEN'}", player.Token).Data!.ToJSON());
    }

    [Theory]
    [InlineData(PaymentChoice.Cancel, PurchaseFailedReason.UserCancelled, 0)]
    [InlineData(PaymentChoice.Fail, PurchaseFailedReason.PaymentDeclined, 0)]
    [InlineData(PaymentChoice.PayNowDeliverLater, PurchaseFailedReason.ExistingPurchasePending, 1)]
    public void A_cancelled_failed_or_postponed_payment_ends_the_purchase_with_its_reason(PaymentChoice choice, PurchaseFailedReason reason, int laterDeliveries)
    {
        int gems;
        using (var game = new Game(player, server))
        {
            Assert.Equal(reason, Assert.IsType<PurchaseFailedException>(game.Buy(choice).Error).FailedReason);
            Assert.Equal(0, game.Gems);
            gems = game.GemsOfOffer;
        }
        using var nextGame = new Game(player, server);
        Assert.Equal(laterDeliveries * gems, nextGame.Gems);
    }

    [Fact]
    public void Paying_later_fails_at_once_if_the_server_does_not_take_the_order()
    {
        using var game = new Game(player, server);
        options.HasStore = false;
        Assert.Equal(PurchaseFailedReason.ProductUnavailable, Assert.IsType<PurchaseFailedException>(game.Buy(PaymentChoice.PayNowDeliverLater).Error).FailedReason);
    }

    /// <summary>The parts of the game that a purchase needs, from the start of the game to its end.</summary>
    sealed class Game : IDisposable
    {
        readonly TestProfile profile;
        bool isKilled;

        public Game(TestPlayer player, TestServer server)
        {
            player.Start();
            var connection = new TestConnection(player, server.Address.Url, server.Address.KeyBase);
            // The test player returns JSON with ' instead of ".
            profile = new(player.LoadProfile().Replace('\'', '"'), new InterruptibleRequestMethod(this, connection.CreateRequestMethod()));
            var container = profile.Container;
            container.Bind<SpenderTierMetric>().Single();
            container.Bind<VellPurchaseDatabase>().AndInterfaces().Single();
            container.Bind<VellPurchaseCompensator>().AndInterfaces().Single();
            container.Bind<StoreSheet.Factory>().Single();
            container.Bind<IStoreModule>().To<LocalStore>().Single();
            container.Bind<ISessionRequestMethod>().ToInstance(new InterruptibleRequestMethod(this, connection.CreateRequestMethod(static server => server.StoreOrdersURL)))
                .WhenInjectedInto<LocalStore>();
            container.Bind<StorePurchaseService>().ToNewComponentOnNewObject().Single();
            // The service connects to the store in the next frames, and then delivers purchases that were paid for earlier.
            Assert.False(container.Resolve<StorePurchaseService>().IsInitialized);
            Step();
        }

        /// <summary>The type of the game's last request. Afterwards the game sends and receives nothing any more.</summary>
        public string? LastRequest { get; init; }
        public bool LastRequestArrives { get; init; }

        public int Gems => profile.Inventory.GetCurrency(CurrencyType.PremiumCurrency);
        public int GemsOfOffer => profile.Get<VellPurchaseDatabase>().GetRealCurrencyPurchaseInfoForSku(Sku)!.FixedRewards!.CurrencyRewards.Single().Amount;

        public IPromise Buy(PaymentChoice choice)
        {
            var purchase = profile.Get<StorePurchaseService>().TryPurchaseWithSku(Sku);
            var sheet = World.Current.Scenes.Find<StoreSheet>()!;
            Action tap = choice switch
            {
                PaymentChoice.Buy => sheet.Buy,
                PaymentChoice.PayNowDeliverLater => sheet.PayNowDeliverLater,
                PaymentChoice.Fail => sheet.Fail,
                _ => sheet.Cancel,
            };
            tap();
            Step();
            return purchase;
        }

        public void Dispose() => profile.Dispose();

        void Step()
        {
            for (int i = 0; i < 10; i++) profile.Step();
        }

        sealed class InterruptibleRequestMethod(Game game, ISessionRequestMethod method) : ISessionRequestMethod
        {
            public SessionRequest MakeSessionRequest(IMutableDataContainer requestData)
            {
                // Requests to the store have a type. The one that adds the purchase to the profile contains "iaps", for in-app purchases.
                string type = requestData.GetStringValue("requestType") ?? (requestData.ToJSON()!.Contains("\"iaps\"") ? "GRANT" : "");
                bool isLast = !game.isKilled && type == game.LastRequest;
                if (!game.isKilled && (!isLast || game.LastRequestArrives))
                {
                    var request = method.MakeSessionRequest(requestData);
                    if (!isLast) return request;
                }
                game.isKilled |= isLast;
                // Nobody will respond to this request.
                return new(remoteMethod: null!, config: null!, requestData);
            }
        }
    }
}
