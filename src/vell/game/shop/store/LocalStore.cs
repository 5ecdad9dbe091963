using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;

namespace Vell.Game.Shop;

/// <summary>
/// The game's own store, which takes no money. The server keeps its orders, which are open until the game confirms them. A server may have no such
/// store; then nothing can be bought.
/// </summary>
public sealed class LocalStore(
    ISessionRequestMethod method, StoreSheet.Factory sheets, VellPurchaseDatabase offers, IUnrecoverableErrorHandler errorHandler) : IStoreModule
{
    readonly Dictionary<string, StorePurchasableProduct> products = [];

    public IPromise<StoreContents> Initialize(IReadOnlyList<ILocalPurchaseInfo> requestedProducts) => SendRequest("OPEN").Then(
        response => new Deferred<StoreContents>().Resolve(Read(response, requestedProducts)),
        // Doesn't try again: the request was already repeated until the player gave up.
        static _ => new Deferred<StoreContents>().Reject(new InitializationFailedException(InitFailureReason.PurchasingDisabled)));

    public IPromise<IPurchasedProduct> InitiatePurchase(IPurchasableProduct product)
    {
        var purchase = new Deferred<IPurchasedProduct>();
        sheets.Create(product, choice =>
        {
            switch (choice)
            {
                case PaymentChoice.Buy:
                    Order(product).Done(order => purchase.Resolve(order)).Fail(error => purchase.Reject(error));
                    break;
                case PaymentChoice.PayNowDeliverLater:
                    Order(product).Done(_ => Fail(PurchaseFailedReason.ExistingPurchasePending)).Fail(error => purchase.Reject(error));
                    break;
                case PaymentChoice.Fail:
                    Fail(PurchaseFailedReason.PaymentDeclined);
                    break;
                default:
                    Fail(PurchaseFailedReason.UserCancelled);
                    break;
            }
        });
        return purchase;

        void Fail(PurchaseFailedReason reason) => purchase.Reject(new PurchaseFailedException(product.Sku, reason));
    }

    public void ConfirmPendingPurchase(IPurchasedProduct product) => SendRequest("CONFIRM", ("transactionID", product.TransactionIdentifier));

    StoreContents Read(IDataContainer response, IReadOnlyList<ILocalPurchaseInfo> requestedProducts)
    {
        products.Clear();
        foreach (var product in response.GetDataContainerListValue("products") ?? []) AddProduct(product.GetStringValue("sku", ""), product.GetIntValue("price"));
        return new(
            [.. requestedProducts.Select(product => products.GetValueOrDefault(product.Sku)).OfType<IPurchasableProduct>()],
            [.. (response.GetDataContainerListValue("orders") ?? []).Select(ReadOrder)]);
    }

    void AddProduct(string sku, int cents)
    {
        var offer = offers.GetRealCurrencyPurchaseInfoForSku(sku)?.PurchaseInformation;
        products[sku] = new(sku, offer?.ButtonTitle ?? sku, offer?.ButtonDescription ?? "", cents / 100m);
    }

    /// <summary>The game chooses the transaction's id, so that a request that is sent twice creates only one order.</summary>
    IPromise<IPurchasedProduct> Order(IPurchasableProduct product) =>
        SendRequest("BUY", ("sku", product.Sku), ("transactionID", Guid.NewGuid().ToString("N"))).Then(response =>
        {
            var order = new Deferred<IPurchasedProduct>();
            return response.GetDataContainerValue("order") is { } orderData
                ? order.Resolve(ReadOrder(orderData))
                : order.Reject(new PurchaseFailedException(product.Sku, PurchaseFailedReason.ProductUnavailable));
        });

    IPurchasedProduct ReadOrder(IDataContainer order)
    {
        string sku = order.GetStringValue("sku", "");
        var receipt = order.GetDataContainerValue("receipt") ?? new MutableDataContainer();
        // The receipts have the same form as those of Android's store: data with a signature.
        return new StorePurchasedAndroidProduct(
            products.GetValueOrDefault(sku) ?? new(sku, sku, "", 0), order.GetStringValue("transactionID", ""),
            receipt.GetStringValue("json", ""), receipt.GetStringValue("signature", ""));
    }

    /// <summary>Rejected if the server doesn't respond or refuses.</summary>
    IPromise<IDataContainer> SendRequest(string requestType, params ReadOnlySpan<(string Key, string Value)> values)
    {
        var request = new MutableDataContainer();
        request.SetValue("requestType", requestType);
        foreach (var (key, value) in values) request.SetValue(key, value);
        return method.MakeSessionRequest(request).ResponsePromise.Then(response =>
        {
            // The player knows about connection problems already, but not that the account is being played elsewhere.
            if (response.SystemStatusCode == SystemStatusCode.SessionFailure_InvalidSessionToken) errorHandler.HandleUnrecoverableError((int)response.SystemStatusCode);
            var dataPromise = new Deferred<IDataContainer>();
            return response is { UserStatusCode: (int)ProfileStatusCode.Success, ResponseData: { } data }
                ? dataPromise.Resolve(data) : dataPromise.Reject(new RequestFailedException(response.UserStatusCode));
        });
    }
}
