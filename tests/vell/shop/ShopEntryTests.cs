/*
 * Tests three building blocks of shop entries: texts that are combined in one label, conditions
 * that are combined for one object, and the finger that points at an entry. The two combinators
 * work alike: sources are added first, and SubscribeAll then connects them to their targets until
 * its result is disposed.
 */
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
    public void Texts_that_share_a_label_are_shown_on_separate_lines_by_priority()
    {
        var label = scene.Scene.Create("Label").Add<Label>();
        var lastText = new BehaviorSubject<string>("");
        var texts = new RichTextStringCombinator();
        texts.Append(label, Observable.Return("9"), style: "Price");
        texts.Append(label, lastText);
        texts.Append(label, str: null);
        // Added last but shown first because of its priority. The texts without a priority keep
        // the order in which they were added.
        texts.Append(label, Observable.Return("Gems"), priority: 5);
        using var _ = texts.SubscribeAll();
        // Neither the null text nor the one that is still empty takes up a line.
        Assert.Equal("Gems\n<style=\"Price\">9</style>", label.Text);
        lastText.OnNext("Today");
        Assert.Equal("Gems\n<style=\"Price\">9</style>\nToday", label.Text);
    }

    [Fact]
    public void An_object_is_active_while_at_least_one_of_its_conditions_is_true()
    {
        var (activeObject, inactiveObject) = (scene.Scene.Create("Some"), scene.Scene.Create("None"));
        var condition = new BehaviorSubject<bool>(true);
        var activations = new SceneObjectActivationCombinator();
        // A null condition doesn't count as true, so the second object, which has no other, stays
        // inactive.
        activations.Add([activeObject, inactiveObject], activate: null);
        activations.Add(activeObject, condition);
        activations.Add(activeObject, Observable.Return(false));
        using var _ = activations.SubscribeAll();
        Assert.True(activeObject.IsActive);
        Assert.False(inactiveObject.IsActive);
        // Only the constant false and the null are left now, so the object is switched off.
        condition.OnNext(false);
        Assert.False(activeObject.IsActive);
    }

    [Fact]
    public void A_finger_points_at_a_shop_entry_only_while_the_entry_is_fully_shown()
    {
        var area = (UIRect)scene.Scene.Create("Screen").CreateChild("Place", isRect: true).Transform;
        var (_, shop) = ShopPage.Open(scene.Services, area);
        var item = shop.CreateItem(shop.CreateTab(priority: 1, "Tab"), "Entry", "kit/icons/gift", price: "5");
        // The wish for a finger is always true here, so only the state of the entry decides.
        var entry = item.PlacementInfo.ButtonFactory.Create(new() { UnderTransform = area, ShowPointyFinger = Observable.Return(true) });
        Assert.Equal(0, shop.Fingers);
        entry.ShowSelf();
        // The entry has just begun to appear, which isn't enough.
        Assert.Equal(0, shop.Fingers);
        scene.Test.RunSeconds(1);
        Assert.Equal(1, shop.Fingers);
        entry.HideSelf();
        // The finger goes as soon as hiding begins, without a frame in between.
        Assert.Equal(0, shop.Fingers);
    }
}
