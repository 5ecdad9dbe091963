using Kestra.Vantrel;
using R3;
using Vell.App.Debug;
using Vell.Tests.Menu;

namespace Vell.Tests.Shop;

public sealed class ShopEntryTests : IDisposable
{
    readonly TestServiceScene scene = new();

    public void Dispose() => scene.Dispose();

    [Fact]
    public void Texts_that_share_a_label_stand_below_each_other_the_most_important_first()
    {
        var label = scene.Scene.Create("Label").Add<Label>();
        var last = new BehaviorSubject<string>("");
        var texts = new RichTextStringCombinator();
        texts.Append(label, Observable.Return("9"), "Price");
        texts.Append(label, last);
        texts.Append(label, null);
        texts.Append(label, Observable.Return("Gems"), priority: 5);
        using var _ = texts.SubscribeAll();
        Assert.Equal("Gems\n<style=\"Price\">9</style>", label.Text);
        last.OnNext("Today");
        Assert.Equal("Gems\n<style=\"Price\">9</style>\nToday", label.Text);
    }

    [Fact]
    public void An_object_shows_while_one_of_its_conditions_holds()
    {
        var (some, none) = (scene.Scene.Create("Some"), scene.Scene.Create("None"));
        var condition = new BehaviorSubject<bool>(true);
        var shown = new SceneObjectActivationCombinator();
        shown.Add([some, none], null);
        shown.Add(some, condition);
        shown.Add(some, Observable.Return(false));
        using var _ = shown.SubscribeAll();
        Assert.Equal((true, false), (some.IsActive, none.IsActive));
        condition.OnNext(false);
        Assert.False(some.IsActive);
    }

    [Fact]
    public void A_finger_points_at_an_entry_only_while_that_rests()
    {
        var place = (UIRect)scene.Scene.Create("Screen").CreateChild("Place", isRect: true).Transform;
        var (_, shop) = ShopPage.Open(scene.Services, place);
        var item = shop.Item(shop.Tab(1, "Tab"), "Entry", "kit/icons/gift", "5");
        var entry = item.PlacementInfo.ButtonFactory.Create(new() { UnderTransform = place, ShowPointyFinger = Observable.Return(true) });
        Assert.Equal(0, shop.Fingers);
        entry.ShowSelf();
        Assert.Equal(0, shop.Fingers);
        scene.Test.Seconds(1);
        Assert.Equal(1, shop.Fingers);
        entry.HideSelf();
        Assert.Equal(0, shop.Fingers);
    }
}
