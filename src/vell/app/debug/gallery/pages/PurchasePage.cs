/*
 * Runs four priced buttons through simulated purchases, with no shop behind them. Build lays out
 * named places, and Opened has the factory create a button in each place it finds by that name, so
 * the names in both methods must match. A confirmed purchase hands the button a pending Deferred
 * in its ConfirmResult, and a coroutine settles it 1.5 seconds later with the callback that was
 * given to AddButton.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Game.Menu;
using Vell.Game.Shop;

namespace Vell.App.Debug;

/// <summary>Buttons with a price: purchases that work, one that fails, and one that costs more than the player has.</summary>
sealed class PurchasePage : GalleryPage
{
    public override string Name => "Purchase";

    public override void Build(TemplateNode page)
    {
        AddPlace("Works", 460, "Tap twice to buy");
        AddPlace("Fails", 760, "Fails after the second tap");
        AddPlace("TooDear", 1060, "Costs more than the player has");
        page.Child("Small").At(382, 1360, 360, 130);

        void AddPlace(string name, float y, string hint)
        {
            page.Child(name).At(132, y, 860, 180);
            page.Child("Hint").At(132, y + 190, 860, 60).Text(hint, TextStyles.Label);
        }
    }

    public override void Opened(SceneObject page)
    {
        var buttons = page.Scene!.Container.Instantiator.Create<ConfirmableCurrencyPurchaseButton.Factory>();
        AddButton("Works", 12, static purchase => purchase.Resolve());
        AddButton("Fails", 40, static purchase => purchase.Reject(null));
        AddButton("TooDear", 9999, settle: null);
        // The small button has no room for the text that is shown during a purchase.
        AddButton("Small", 5, static purchase => purchase.Resolve()).DisableSyncingText();

        // Without a settle callback, the player can't afford the purchase.
        ConfirmableCurrencyPurchaseButton AddButton(string name, int price, Action<Deferred>? settle)
        {
            // StartPurchase captures this variable before Create has filled it. That works as long
            // as the purchase is confirmed only after Create has returned.
            ConfirmableCurrencyPurchaseButton button = null!;
            return button = buttons.Create(new()
            {
                Text = Observable.Return<string?>($"<style=\"PremiumCurrency\">{price}</style>"),
                HighlightButton = name == "Works",
                ExecuteOnAttempt = () => settle != null,
                ExecuteOnConfirm = StartPurchase,
            }, (UIRect)page.Transform.Find(name)!);

            ConfirmResult StartPurchase()
            {
                var purchase = new Deferred();
                // The null-forgiving settle relies on ExecuteOnAttempt, which answers false when
                // there is no callback, so that TooDear should not get as far as a confirmation.
                button.StartRoutine(SettleLater(purchase, settle!));
                return new(IsConfirmed: true, purchase);
            }
        }
    }

    /// <summary>
    /// One click only, so the button is left asking for the second tap.
    /// </summary>
    public override void Interact(SceneObject page) => page.Transform.Find("Works")!.Object.GetInChildren<Button>()!.Click();

    static IEnumerator SettleLater(Deferred purchase, Action<Deferred> settle)
    {
        yield return new WaitSeconds(1.5f);
        settle(purchase);
    }
}
