/*
 * Checks how the two purchase services react to a store that is simulated by the nested class. A
 * test first sets how that store shall behave, then has the service created through the container
 * of a test scene, and finally inspects the promise it returned or the attempts the store counted.
 * The store settles its promises before it returns them, so that most results can be checked
 * without running a frame. Only the offline purchase needs simulated time to pass.
 */
using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Shop;

public sealed class StorePurchaseServiceTests : IDisposable
{
    readonly TestWorld test = new();
    readonly Store store = new();

    public void Dispose() => test.Dispose();

    // There are at most three attempts.
    [Theory]
    [InlineData(InitFailureReason.NoProductsAvailable, 2, 3, null)]
    [InlineData(InitFailureReason.NoProductsAvailable, 9, 3, InitFailureReason.RetriesFailed)]
    [InlineData(InitFailureReason.UnknownApp, 9, 1, InitFailureReason.UnknownApp)]
    public void Initialising_the_store_is_retried_only_after_errors_that_may_be_temporary(
        InitFailureReason reason, int failureCount, int expectedAttempts, InitFailureReason? finalReason)
    {
        (store.FailureReason, store.FailureCount) = (reason, failureCount);
        var initialization = StartService<StorePurchaseService>().InitializeStore();
        // No frame has run since the call, so all attempts took place within it.
        Assert.Equal(expectedAttempts, store.AttemptCount);
        // Null stands for an initialisation that did not end with this exception, as in the first
        // case, where the third attempt succeeds.
        Assert.Equal(finalReason, (initialization.Error as InitializationFailedException)?.Reason);
    }

    [Fact]
    public void The_name_of_the_game_in_brackets_is_removed_from_product_titles()
    {
        // The title of "a" is "Gems (Vell)", and that of "b" only consists of brackets.
        var info = StartService<StorePurchaseService>().InfoForSkus(["a", "unknown", "b"]);
        // The unknown SKU is left out of the result instead of failing the request, so three SKUs
        // give two titles.
        Assert.Equal(["Gems", "(x)"], info.Result.Select(static product => product.LocalizedTitle));
    }

    [Theory]
    [InlineData(PurchaseCompensationResult.Successful, true)]
    [InlineData(PurchaseCompensationResult.FailedToGrantCompensation, false)]
    public void Without_a_store_a_purchase_succeeds_only_if_its_products_were_granted(PurchaseCompensationResult result, bool isBought)
    {
        store.CompensationResult = result;
        var purchase = StartService<OfflinePurchaseService>().TryPurchaseWithSku("a");
        // The service pretends that the store needs a moment.
        Assert.True(purchase.IsPending());
        test.RunSeconds(.2);
        Assert.Equal(isBought, purchase.IsResolved());
        // Checked as well as the opposite, because a promise that is still pending would be
        // neither resolved nor rejected.
        Assert.Equal(!isBought, purchase.IsRejected());
    }

    T StartService<T>() where T : Component, new()
    {
        var container = test.Scene.Container;
        container.Bind<IStoreModule>().ToInstance(store);
        // Both interfaces lead to the same object as the store, so what a test sets there reaches
        // the service whichever one it uses.
        container.Bind<ILocalPurchaseInfoMap, IPurchaseCompensator>().ToInstance(store);
        container.Bind<T>().ToNewComponentOnNewObject().Single();
        return container.Resolve<T>();
    }

    /// <summary>A store that fails a number of times to initialise. It also grants the products of a purchase (their "compensation"), or fails to.</summary>
    sealed class Store : IStoreModule, ILocalPurchaseInfoMap, IPurchaseCompensator
    {
        public InitFailureReason FailureReason { get; set; }
        public int FailureCount { get; set; }
        public int AttemptCount { get; private set; }
        public PurchaseCompensationResult CompensationResult { get; set; }
        public IReadOnlyList<ILocalPurchaseInfo> AllAvailableLocalPurchaseInfos => [];

        public IPromise<StoreContents> Initialize(IReadOnlyList<ILocalPurchaseInfo> products)
        {
            var contents = new Deferred<StoreContents>();
            // Compares the number of earlier attempts, then counts this one. With a failure count
            // of 2, attempts 1 and 2 see 0 and 1 and are rejected, while attempt 3 sees 2 and gets
            // the two products.
            return AttemptCount++ < FailureCount ? contents.Reject(new InitializationFailedException(FailureReason))
                : contents.Resolve(new([new StorePurchasableProduct("a", "Gems (Vell)", "", 1), new StorePurchasableProduct("b", "(x)", "", 1)], []));
        }

        /// <summary>
        /// No test here gets as far as a purchase in the store, so a service that tries one fails
        /// with an exception.
        /// </summary>
        public IPromise<IPurchasedProduct> InitiatePurchase(IPurchasableProduct product) => throw new NotSupportedException();
        public void ConfirmPendingPurchase(IPurchasedProduct product) => throw new NotSupportedException();
        /// <summary>
        /// Knows every SKU, so the offline purchase of "a" depends only on the compensation result.
        /// </summary>
        public ILocalPurchaseInfo? GetLocalPurchaseInfoForSku(string sku) => new LocalPurchaseInfo(sku, PurchaseDurability.Consumable, IsDiscounted: false);
        public ILocalPurchaseInfo? GetDefaultPurchaseInfo() => null;
        public IPromise<PurchaseCompensationResult> CompensateForPurchase(IPurchasedProduct product, ILocalPurchaseInfo? compensation, bool isDefaultCompensation) =>
            new Deferred<PurchaseCompensationResult>().Resolve(CompensationResult);
    }
}
