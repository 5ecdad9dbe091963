using System.Collections;
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Game.Shop;

namespace Vell.App.Debug;

/// <summary>The button with a price: one that works, one that fails, one for which the player has too little.</summary>
sealed class PurchasePage : GalleryPage
{
    public override string Name => "Purchase";

    public override void Build(TemplateNode page)
    {
        page.Child("Works").At(132, 460, 860, 180);
        page.Child("Fails").At(132, 760, 860, 180);
        page.Child("TooDear").At(132, 1060, 860, 180);
        page.Child("Small").At(382, 1360, 360, 130);
    }

    public override void Opened(SceneObject page)
    {
        var buttons = page.Scene!.Container.Instantiator.Create<ConfirmableCurrencyPurchaseButton.Factory>();
        Add("Works", 12, static answer => answer.Resolve());
        Add("Fails", 40, static answer => answer.Reject(null));
        Add("TooDear", 9999, null);
        Add("Small", 5, static answer => answer.Resolve()).DisableSyncingText();

        ConfirmableCurrencyPurchaseButton Add(string name, int price, Action<Deferred>? end)
        {
            ConfirmableCurrencyPurchaseButton button = null!;
            return button = buttons.Create(new()
            {
                Text = Observable.Return<string?>($"<style=\"PremiumCurrency\">{price}</style>"),
                HighlightButton = name == "Works",
                ExecuteOnAttempt = () => end != null,
                ExecuteOnConfirm = Work,
            }, (UIRect)page.Transform.Find(name)!);

            ConfirmResult Work()
            {
                var answer = new Deferred();
                button.StartRoutine(End(answer, end!));
                return new(true, answer);
            }
        }
    }

    public override void Poke(SceneObject page) => page.Transform.Find("Works")!.Object.GetInChildren<Button>()!.Click();

    static IEnumerator End(Deferred answer, Action<Deferred> end)
    {
        yield return new WaitSeconds(1.5f);
        end(answer);
    }
}
