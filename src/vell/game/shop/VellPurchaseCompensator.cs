using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;
using Vell.Game.Ads;
using Vell.Game.Profile;

namespace Vell.Game.Shop;

/// <summary>Delivers what was paid for with real money. The server grants each purchase only once, however often it is asked.</summary>
public sealed class VellPurchaseCompensator(
    VellPurchaseDatabase purchaseDatabase, ProfileInterface profileInterface, CollectedRewards.Factory collectedRewards,
    GameProfileRequestFactory requestFactory, ICurrencyConverter currencyConverter, SpenderTierMetric spenderTierMetric) : IPurchaseCompensator
{
    public event Action<IPurchasedProduct, CollectedRewards[]>? OnCompensatedForPurchase;

    /// <summary>Rewards that nobody was waiting for, such as those of an earlier payment. <see cref="LatePurchases"/> shows them.</summary>
    public Queue<CollectedRewards> UnseenRewards { get; } = [];

    /// <summary>Grants what the product's own offer contains, whatever the caller proposes as compensation.</summary>
    public IPromise<PurchaseCompensationResult> CompensateForPurchase(
        IPurchasedProduct product, ILocalPurchaseInfo? compensation, bool isDefaultCompensation = false)
    {
        var result = new Deferred<PurchaseCompensationResult>();
        if (purchaseDatabase.GetRealCurrencyPurchaseInfoForSku(product.Sku) is not { } offer)
        {
            Snitch.LogError($"Invalid sku for purchased product: '{product.Sku}'");
            return result.Resolve(PurchaseCompensationResult.FailedToGrantCompensation);
        }
        var request = requestFactory.Create(ProfileModificationReason.ShopRealMoney);
        for (int i = 0; i < product.Quantity; i++) profileInterface.RealMoneyPurchase(request, new() { fixedReward = offer.FixedRewards }, product);
        // Nothing is granted without a receipt.
        if (!request.Items.EnumerateAll<ProfileRequestItemInAppPurchase>().Any()) return result.Resolve(PurchaseCompensationResult.FailedToGrantCompensation);

        profileInterface.SendCustomRequest(request)
            .Done(response =>
            {
                spenderTierMetric.ReportSpend(
                    ProfileModificationReason.ShopRealMoney, product.LocalizedPrice * (decimal)currencyConverter.GetConversionRateToUSD(product.ISOCurrencyCode));
                var rewards = collectedRewards.Create([response]);
                if (OnCompensatedForPurchase is { } handler) handler(product, [rewards]);
                else UnseenRewards.Enqueue(rewards);
                Snitch.Log("Successfully compensated for purchase.");
                result.Resolve(PurchaseCompensationResult.Successful);
            })
            .Fail(error =>
            {
                Snitch.LogWarning(error is RequestFailedException failed
                    ? $"Update profile failed for reason: {failed.StatusCode}" : $"Update profile failed with unknown exception: {error}");
                result.Resolve(PurchaseCompensationResult.FailedToGrantCompensation);
            });
        return result;
    }
}
