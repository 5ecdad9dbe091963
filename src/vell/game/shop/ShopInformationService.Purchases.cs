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

// What happens after a tap: the purchase window, the purchase itself, and then what it brought.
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

    /// <summary>Seconds in which the price says that it did not work.</summary>
    const float FailureShown = 1;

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
                properties!.Panel, video.Offer.FixedRewards!, video.Offer.CooldownType, video.Offer.AdPlacement, AdPlacement.StoreRewardVideo,
                ProfileModificationReason.Shop));
        }
    }

    IEnumerator RunPurchase(PurchashableItemClickPayload offer, ShopState state, ShopPanelProperties properties)
    {
        // Also while something is shown of the offer: its window waits behind that.
        using var open = gameHud.RequestLens(1, isVisible: true, IsInteractable: false);
        using var tray = navOverlay.Value.RequestTray(1, ShowTray: true, IsInteractable: false);
        properties.Panel.SetDive(true);
        var modal = purchaseModals.Spawn(offer.CreateWindow());
        modal.Panel.SetActive(true);
        Deferred? confirmed = null;
        using (modal.ObservePurchaseRequested().Subscribe(request => confirmed = request))
            while (confirmed == null && !modal.WasClosed) yield return null;

        CollectedRewards[] rewards = [];
        using var locked = properties.BackButton?.RequestButtonNonInteractable();
        if (confirmed != null)
        {
            var bought = offer.DoPurchase(state);
            yield return bought.ToYieldInstruction();
            if (bought.IsResolved())
            {
                rewards = bought.Result;
                tourVirtualPurchaseComplete?.Invoke();
                confirmed.Resolve();
            }
            else
            {
                confirmed.Reject(bought.Error);
                yield return new WaitSeconds(FailureShown);
                Explain(bought.Error);
            }
        }
        var closed = modal.Panel.SetActive(false);
        foreach (var each in rewards) yield return sequencePanelService.RewardSequence(each, properties.Panel).ToYieldInstruction();
        properties.Panel.SetDive(false);
        yield return closed.ToYieldInstruction();
        purchaseModals.Despawn(modal);
    }

    /// <summary>Players who cancel know why they got nothing.</summary>
    void Explain(Exception? error)
    {
        string? key = (error as PurchaseFailedException)?.FailedReason switch
        {
            PurchaseFailedReason.PaymentDeclined => "shop_payment_declined",
            PurchaseFailedReason.ExistingPurchasePending => "shop_payment_pending",
            _ => null,
        };
        if (key != null) messages.Create(Words.Shop(key).Localize(localizationHelper));
    }

    /// <summary>What the tutorial asks for costs nothing.</summary>
    IPromise<CollectedRewards[]> AttemptVirtualPurchase(VirtualCurrencyPurchaseInfo offer, ShopState state)
    {
        var wanted = state.PurchaseBeg == null ? null : tutorialTracker.GetActiveBeg<TutorialBegShopPurchase>();
        int amount = state.PurchaseBeg == null ? offer.CostAmount : 0;
        return profileInterface
            .VirtualCurrencyPurchase(ProfileModificationReason.Shop, new() { fixedReward = wanted?.FixedRewards ?? offer.FixedRewards }, offer.CostType, amount)
            .ThenResolveWith(response =>
            {
                signalBus.Fire(new VirtualPurchaseCompleteSignal(offer.PlacementInformation.Id));
                // What was paid is no loss here: only what came is shown.
                return new[] { collectedRewards.Create([response], [new(offer.CostType, amount)]) };
            });
    }

    IPromise<CollectedRewards[]> AttemptRealPurchase(IPurchasableProduct product)
    {
        CollectedRewards[] rewards = [];
        var holds = new List<IDestructibleLens>();
        purchaseCompensator.OnCompensatedForPurchase += Receive;
        var pressed = analyticsEventFactory.Create(VellAnalyticsEvents.UserAction.EventType, true);
        pressed.SetParam(VellAnalyticsEvents.EventSubType, VellAnalyticsEvents.UserAction.EventSubType.PressedPurchaseIAPButton);
        pressed.SetParam("sku", product.Sku);
        pressed.Report();
        analyticsReporter.FlushEvents();
        return purchaseService.TryPurchaseWithSku(product.Sku)
            .Always(() =>
            {
                purchaseCompensator.OnCompensatedForPurchase -= Receive;
                holds.FlushLenses();
            })
            .ThenResolveWith(() => rewards);

        // The amounts stay out of the shown totals until the purchase is over.
        void Receive(IPurchasedProduct purchased, CollectedRewards[] collected)
        {
            if (purchased.Sku != product.Sku)
            {
                foreach (var late in collected) purchaseCompensator.UnseenRewards.Enqueue(late);
                return;
            }
            rewards = collected;
            foreach (var currency in collected.SelectMany(static each => each.collectedCurrencyReward))
                holds.Add(gameHud.RequestCurrencyDisplayLens(3, currency.Amount, currency.Type, jumpTo: true));
        }
    }
}
