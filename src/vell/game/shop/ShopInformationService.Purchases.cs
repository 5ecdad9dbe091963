using System.Collections;
using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Game.Ads;
using Vell.Game.Analytics;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Tutorial;

namespace Vell.Game.Shop;

// Handles a tap on an offer: the purchase window, the purchase itself, and then its rewards.
public sealed partial class ShopInformationService
{
    [Inject] readonly ShopPurchaseModal.Pool purchaseModals = null!;
    [Inject] readonly IPurchaseService purchaseService = null!;
    [Inject] readonly VellPurchaseCompensator purchaseCompensator = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly SequencePanelService sequencePanelService = null!;
    [Inject] readonly RewardedVideos rewardedVideos = null!;
    [Inject] readonly CollectedRewards.Factory collectedRewards = null!;
    [Inject] readonly GameHud gameHud = null!;
    [Inject] readonly MessageModal.Factory messages = null!;
    [Inject] readonly Lazy<NavOverlay> navOverlay = null!;
    [Inject] readonly SignalBus signalBus = null!;
    [Inject] readonly AnalyticsEventFactory analyticsEventFactory = null!;
    [Inject] readonly CustomAnalyticsReporter analyticsReporter = null!;

    /// <summary>For how long the price button shows that the purchase has failed.</summary>
    const float FailureSeconds = 1;

    Routine? purchase;

    public void ItemClicked(ShopClickContext ctx)
    {
        if (purchase is { IsRunning: true } || ctx.PanelContext.PanelPayload?.TryResolve(out ShopPanelProperties? properties) != true) return;
        if (ctx.ClickPayload?.TryResolve(out PurchashableItemClickPayload? offer, optional: true) == true)
        {
            if (StateOf(ctx.PanelContext) is { } state) StartRoutine(ref purchase, RunPurchase(offer!, state, properties!));
        }
        else if (ctx.ClickPayload?.TryResolve(out RewardedVideoItemClickPayload? video) == true && IsReady(video!.Offer))
        {
            StartRoutine(ref purchase, rewardedVideos.Watch(
                properties!.Panel, video.Offer.FixedRewards!, video.Offer.CooldownType, video.Offer.AdPlacement, reportedPlacement: AdPlacement.StoreRewardVideo,
                ProfileModificationReason.Shop));
        }
    }

    IEnumerator RunPurchase(PurchashableItemClickPayload offer, ShopState state, ShopPanelProperties properties)
    {
        // Keeps the currencies and the tray visible but disabled until the end, even while a preview lies in front of the purchase window.
        using var hudLens = gameHud.RequestLens(priority: 1, isVisible: true, IsInteractable: false);
        using var trayLens = navOverlay.Value.RequestTray(Priority: 1, ShowTray: true, IsInteractable: false);
        properties.Panel.SetDive(true);
        var modal = purchaseModals.Spawn(offer.CreateWindow());
        modal.Panel.SetActive(true);
        // Set when the player confirms the purchase. Its result tells the window whether the purchase has succeeded.
        Deferred? confirmedPurchase = null;
        using (modal.ObservePurchaseRequested().Subscribe(request => confirmedPurchase = request))
            while (confirmedPurchase == null && !modal.WasClosed) yield return null;

        CollectedRewards[] rewards = [];
        using var backLens = properties.BackButton?.RequestButtonNonInteractable();
        if (confirmedPurchase != null)
        {
            var transaction = offer.DoPurchase(state);
            yield return transaction.ToYieldInstruction();
            if (transaction.IsResolved())
            {
                rewards = transaction.Result;
                tourVirtualPurchaseComplete?.Invoke();
                confirmedPurchase.Resolve();
            }
            else
            {
                confirmedPurchase.Reject(transaction.Error);
                yield return new WaitSeconds(FailureSeconds);
                Explain(transaction.Error);
            }
        }
        var closing = modal.Panel.SetActive(false);
        foreach (var reward in rewards) yield return sequencePanelService.RewardSequence(reward, properties.Panel).ToYieldInstruction();
        properties.Panel.SetDive(false);
        yield return closing.ToYieldInstruction();
        purchaseModals.Despawn(modal);
    }

    /// <summary>Shows a message about declined and pending payments. Players who have cancelled a purchase know why they received nothing.</summary>
    void Explain(Exception? error)
    {
        string? key = (error as PurchaseFailedException)?.FailedReason switch
        {
            PurchaseFailedReason.PaymentDeclined => "shop_payment_declined",
            PurchaseFailedReason.ExistingPurchasePending => "shop_payment_pending",
            _ => null,
        };
        if (key != null) messages.Create(UIText.Shop(key).Localize(localizationHelper));
    }

    /// <summary>Buys the offer with coins or gems. The purchase that the tutorial asks for is free.</summary>
    IPromise<CollectedRewards[]> AttemptVirtualPurchase(VirtualCurrencyPurchaseInfo offer, ShopState state)
    {
        var tutorialPurchase = state.PurchaseBeg == null ? null : tutorialTracker.GetActiveBeg<TutorialBegShopPurchase>();
        int amount = state.PurchaseBeg == null ? offer.CostAmount : 0;
        return profileInterface
            .VirtualCurrencyPurchase(ProfileModificationReason.Shop, new() { fixedReward = tutorialPurchase?.FixedRewards ?? offer.FixedRewards }, offer.CostType, amount)
            .ThenResolveWith(response =>
            {
                signalBus.Fire(new VirtualPurchaseCompleteSignal(offer.PlacementInformation.Id));
                // Adds the price back, so that the reward screen shows only what the player has received.
                return new[] { collectedRewards.Create([response], [new(offer.CostType, amount)]) };
            });
    }

    IPromise<CollectedRewards[]> AttemptRealPurchase(IPurchasableProduct product)
    {
        CollectedRewards[] rewards = [];
        var displayLenses = new List<IDestructibleLens>();
        purchaseCompensator.OnCompensatedForPurchase += Receive;
        var analyticsEvent = analyticsEventFactory.Create(VellAnalyticsEvents.UserAction.EventType, VellAnalyticsEvents.WithContextParameters);
        analyticsEvent.SetParam(VellAnalyticsEvents.EventSubType, VellAnalyticsEvents.UserAction.EventSubType.PressedPurchaseIAPButton);
        analyticsEvent.SetParam("sku", product.Sku);
        analyticsEvent.Report();
        analyticsReporter.FlushEvents();
        return purchaseService.TryPurchaseWithSku(product.Sku)
            .Always(() =>
            {
                purchaseCompensator.OnCompensatedForPurchase -= Receive;
                displayLenses.FlushLenses();
            })
            .ThenResolveWith(() => rewards);

        // Excludes the received amounts from the displayed totals until the purchase is over.
        void Receive(IPurchasedProduct purchasedProduct, CollectedRewards[] collected)
        {
            if (purchasedProduct.Sku != product.Sku)
            {
                // An earlier payment was completed only now. Its rewards are shown later, by LatePurchases.
                foreach (var reward in collected) purchaseCompensator.UnseenRewards.Enqueue(reward);
                return;
            }
            rewards = collected;
            foreach (var currency in collected.SelectMany(static reward => reward.collectedCurrencyReward))
                displayLenses.Add(gameHud.RequestCurrencyDisplayLens(priority: 3, currency.Amount, currency.Type, jumpTo: true));
        }
    }
}
