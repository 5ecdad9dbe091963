using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Game.Dialogue;
using Vell.Game.Tutorial;

namespace Vell.Game.Shop;

// The tutorial's visit: one thing is on offer, it is on the house, and there is no way out before it is bought.
public sealed partial class ShopInformationService
{
    [Inject] readonly VellDialogService dialogService = null!;

    /// <summary>Null: no tour is under way.</summary>
    Action? tourVirtualPurchaseComplete;
    bool isFirstTour = true;
    Routine? tour;

    void BeginTour(TutorialBegShopPurchase wanted, ShopPanelProperties properties, ShopState state)
    {
        var product = tutorialItems.Concat(virtualCurrencyItems).FirstOrDefault(entry => entry.Item.PlacementInfo.Id == wanted.ProductId).Item;
        if (product == null)
        {
            Snitch.LogError($"The tutorial wants '{wanted.ProductId}' bought, which the shop doesn't have");
            return;
        }
        state.PurchaseBeg = new(product, () => dialogService.StartDialog(wanted.IntroDialog, allowEnvironmentBg: true).HasFinished);
        // One whose screen was left has still to give back what it holds.
        StopRoutine(tour);
        StartRoutine(ref tour, RunShopTour(properties, state, isFirstTour));
        isFirstTour = false;
    }

    IEnumerator RunShopTour(ShopPanelProperties properties, ShopState state, bool firstVisit)
    {
        var lenses = new List<ILens>();
        if (properties.BackButton?.RequestButtonNonInteractable() is { } locked) lenses.Add(locked);
        bool hasPurchased = false;
        tourVirtualPurchaseComplete = () => hasPurchased = true;
        try
        {
            while (!properties.Panel.IsFullyActive()) yield return null;
            if (firstVisit) yield return state.PurchaseBeg!.DialogGenerator!().ToYieldInstruction();
            // As if the price had been given to the player.
            if (state.PurchaseBeg!.Product.OnClickedPayload!.TryResolve(out PurchashableItemClickPayload? offer) && offer is { Cost: { } cost })
                lenses.Add(gameHud.RequestCurrencyDisplayLens(99, -cost.Amount, cost.Type, jumpTo: false));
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
