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
        Open();
        Deferred? purchase = null;
        using var watch = window.ObservePurchaseRequested().Subscribe(request => purchase = request);
        var price = window.Object.GetInChildren<ConfirmableCurrencyPurchaseButton>()!;
        price.ClickButton();
        scene.Test.RunSeconds(1);
        Assert.Null(purchase);
        price.ClickButton();
        scene.Test.RunSeconds(1);
        Assert.True(price.LoadingComp.Object.IsActive);
        purchase!.Reject(null);
        scene.Test.RunSeconds(.8);
        Assert.True(price.FailureComp.Object.IsActive);
    }

    [Fact]
    public void Escape_closes_the_purchase_window_only_after_it_has_been_open_for_a_moment()
    {
        Open();
        Escape();
        Assert.False(window.WasClosed);
        scene.Test.RunSeconds(.3);
        Escape();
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
        Open();
        scene.Test.RunSeconds(.5);
        Deferred? purchase = null;
        using var watch = window.ObservePurchaseRequested().Subscribe(request => purchase = request);
        var price = window.Object.GetInChildren<ConfirmableCurrencyPurchaseButton>()!;
        price.ClickButton();
        scene.Test.RunSeconds(1);
        price.ClickButton();
        Escape();
        window.ClosePurchaseModal();
        Assert.False(window.WasClosed);

        purchase!.Resolve();
        Escape();
        Assert.True(window.WasClosed);
    }

    [Fact]
    public void A_reused_purchase_window_contains_nothing_of_the_previous_offer()
    {
        Open();
        Assert.Equal(["x1", "", "x3"], Counts());
        window.Panel.SetActive(false);
        scene.Test.RunSeconds(.5);
        shop.ReturnWindow();
        Open();
        Assert.Equal(["x1", "", "x3"], Counts());
        Assert.Single(window.Object.GetAllInChildren<ConfirmableCurrencyPurchaseButton>());
    }

    string[] Counts() => [.. window.Object.GetAllInChildren<ShopModalListItem>().Select(row => row.countText.Text)];

    void Open()
    {
        shop.ItemClicked(new(null!, shop.CreateItem(shop.CreateTab(1, "Tab"), "Entry", "kit/icons/gift", "5").OnClickedPayload));
        window = shop.Window!;
        while (!window.Panel.IsFullyActive()) scene.Test.Step();
        scene.Test.Step();
    }

    void Escape()
    {
        var input = new InputState();
        input.KeysPressed.Add(Key.Escape);
        scene.Test.World.Frame(1 / 60d, input);
    }
}
