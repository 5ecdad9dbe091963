using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Game.Dialogue;
using Vell.Game.Tutorial;

namespace Vell.Game.Shop;

// The tutorial's visit to the shop: there is only one offer, it is free, and the player can't leave before buying it.
public sealed partial class ShopInformationService
{
    [Inject] readonly VellDialogService dialogService = null!;

    /// <summary>Called when the player has made the purchase that the tour asks for. Null if no tour is running.</summary>
    Action? tourVirtualPurchaseComplete;
    bool isFirstTour = true;
    Routine? tour;

    void BeginTour(TutorialBegShopPurchase tutorialPurchase, ShopPanelProperties properties, ShopState state)
    {
        var product = tutorialItems.Concat(virtualCurrencyItems).FirstOrDefault(entry => entry.Item.PlacementInfo.Id == tutorialPurchase.ProductId).Item;
        if (product == null)
        {
            Snitch.LogError($"The tutorial asks the player to buy '{tutorialPurchase.ProductId}', but the shop has no such item");
            return;
        }
        state.PurchaseBeg = new(product, () => dialogService.StartDialog(tutorialPurchase.IntroDialog, allowEnvironmentBg: true).HasFinished);
        // The previous tour still holds lenses if its screen was left. Stopping the coroutine releases them.
        StopRoutine(tour);
        StartRoutine(ref tour, RunShopTour(properties, state, isFirstTour));
        isFirstTour = false;
    }

    IEnumerator RunShopTour(ShopPanelProperties properties, ShopState state, bool isFirstVisit)
    {
        var lenses = new List<ILens>();
        if (properties.BackButton?.RequestButtonNonInteractable() is { } backLens) lenses.Add(backLens);
        bool hasPurchased = false;
        tourVirtualPurchaseComplete = () => hasPurchased = true;
        try
        {
            while (!properties.Panel.IsFullyActive()) yield return null;
            if (isFirstVisit) yield return state.PurchaseBeg!.DialogGenerator!().ToYieldInstruction();
            // Adds the price to the displayed total, as if the player had received it as a gift.
            if (state.PurchaseBeg!.Product.OnClickedPayload!.TryResolve(out PurchashableItemClickPayload? offer) && offer is { Cost: { } cost })
                lenses.Add(gameHud.RequestCurrencyDisplayLens(priority: 99, -cost.Amount, cost.Type, jumpTo: false));
            shouldShowPointyFingerOnPurchase.Value = true;
            while (!hasPurchased) yield return null;
        }
        finally
        {
            lenses.FlushLenses();
            shouldShowPointyFingerOnPurchase.Value = false;
            tourVirtualPurchaseComplete = null;
            state.PurchaseBeg = null;
        }
        rebuildPurchaseButtons.OnNext(Unit.Default);
    }
}
