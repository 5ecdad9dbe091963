/*
 * Opens the purchase window of a shop entry and checks how its price button, Escape and reuse
 * behave. OpenWindow clicks an entry of the sample shop and waits until the window is ready, so
 * each test calls it first. When the player confirms the price, the window publishes a purchase
 * request. The tests keep this request and settle it themselves, which lets them choose when a
 * purchase ends and how.
 */
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.App.Debug;
using Vell.Game.Shop;
using Vell.Tests.Menu;

namespace Vell.Tests.Shop;

public sealed class ShopPurchaseModalTests : IDisposable
{
    readonly TestServiceScene scene = new();
    readonly SampleShop shop;
    /// <summary>
    /// Null until OpenWindow has run, and replaced each time it runs.
    /// </summary>
    ShopPurchaseModal window = null!;

    public ShopPurchaseModalTests()
    {
        var area = (UIRect)scene.Scene.Create("Screen").CreateChild("Place", isRect: true).Transform;
        (_, shop) = ShopPage.Open(scene.Services, area);
    }

    public void Dispose() => scene.Dispose();

    [Fact]
    public void The_price_button_waits_for_the_purchase_and_then_shows_that_it_failed()
    {
        OpenWindow();
        Deferred? purchase = null;
        // Takes the place of the store. The request stays unsettled until the test resolves or
        // rejects it, and the variable stays null as long as nothing was confirmed.
        using var watch = window.ObservePurchaseRequested().Subscribe(request => purchase = request);
        var priceButton = window.Object.GetInChildren<ConfirmableCurrencyPurchaseButton>()!;
        // The first click only asks whether the player is sure.
        priceButton.ClickButton();
        // The second click needs a pause before it, or it would count as part of a double click
        // and not pay.
        scene.Test.RunSeconds(1);
        Assert.Null(purchase);
        priceButton.ClickButton();
        scene.Test.RunSeconds(1);
        // The request is still open, so the button shows that it is waiting.
        Assert.True(priceButton.LoadingComp.Object.IsActive);
        purchase!.Reject(null);
        scene.Test.RunSeconds(.8);
        Assert.True(priceButton.FailureComp.Object.IsActive);
    }

    [Fact]
    public void Escape_closes_the_purchase_window_only_after_it_has_been_open_for_a_moment()
    {
        OpenWindow();
        // OpenWindow returns one frame after the window has become fully active, which is too
        // early for Escape. Another .3 seconds are enough.
        PressEscape();
        Assert.False(window.WasClosed);
        scene.Test.RunSeconds(.3);
        PressEscape();
        Assert.True(window.WasClosed);
        scene.Test.RunSeconds(.5);
        Assert.False(window.Panel.IsFullyActive());

        // The code that opened the window also closes it, although it is hidden already.
        var closing = window.Panel.SetActive(false);
        scene.Test.Step();
        Assert.True(closing.IsResolved());
    }

    [Fact]
    public void The_purchase_window_cannot_be_closed_while_a_purchase_is_running()
    {
        OpenWindow();
        // Gets past the time in which Escape is ignored anyway, so that only the running purchase
        // can be what keeps the window open below.
        scene.Test.RunSeconds(.5);
        Deferred? purchase = null;
        using var watch = window.ObservePurchaseRequested().Subscribe(request => purchase = request);
        var priceButton = window.Object.GetInChildren<ConfirmableCurrencyPurchaseButton>()!;
        priceButton.ClickButton();
        scene.Test.RunSeconds(1);
        priceButton.ClickButton();
        PressEscape();
        // The direct call is refused just like the key.
        window.ClosePurchaseModal();
        Assert.False(window.WasClosed);

        purchase!.Resolve();
        // The window can be closed as soon as the purchase has ended, without waiting for the
        // button to show the result.
        PressEscape();
        Assert.True(window.WasClosed);
    }

    [Fact]
    public void A_reused_purchase_window_contains_nothing_of_the_previous_offer()
    {
        OpenWindow();
        // The second row has no count.
        Assert.Equal(["x1", "", "x3"], GetCounts());
        window.Panel.SetActive(false);
        scene.Test.RunSeconds(.5);
        // Gives the hidden window back, so that the next OpenWindow fills the same one again.
        shop.ReturnWindow();
        OpenWindow();
        Assert.Equal(["x1", "", "x3"], GetCounts());
        // Rows or buttons left over from the first offer would show up as a longer list or a
        // second price button.
        Assert.Single(window.Object.GetAllInChildren<ConfirmableCurrencyPurchaseButton>());
    }

    /// <summary>Returns how many of each item the offer contains, as the rows of the window say.</summary>
    string[] GetCounts() => [.. window.Object.GetAllInChildren<ShopModalListItem>().Select(row => row.countText.Text)];

    void OpenWindow()
    {
        // The click sets shop.Window before it returns, so the window can be read on the next
        // line. It still has to appear, which the loop waits for.
        shop.ItemClicked(new(PanelContext: null!, shop.CreateItem(shop.CreateTab(priority: 1, "Tab"), "Entry", "kit/icons/gift", price: "5").OnClickedPayload));
        window = shop.Window!;
        while (!window.Panel.IsFullyActive()) scene.Test.Step();
        scene.Test.Step();
    }

    void PressEscape()
    {
        // A new input state for this frame alone, so the key doesn't stay pressed in the following
        // ones.
        var input = new InputState();
        input.KeysPressed.Add(Key.Escape);
        scene.Test.World.Frame(1 / 60d, input);
    }
}
