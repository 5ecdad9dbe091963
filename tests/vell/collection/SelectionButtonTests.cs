/*
 * Checks how a selection button reflects its element: equipped or unfit, new, selected, and at
 * which level. CreateButton takes a button from the factory, and the tests then change the element
 * and call the button's methods themselves, without a selection panel or a server. Each test has
 * its own service scene, so no button from another test's scene is reused.
 */
using Vell.App.Debug;
using Vell.Tests.Menu;

namespace Vell.Tests.Collection;

public sealed class SelectionButtonTests : IDisposable
{
    readonly TestServiceScene scene = new();
    readonly AlienBaseScriptable alien;

    public SelectionButtonTests() => alien = scene.Services.Resolve<VellScriptableDatabase>().AllAlienBaseList["vespra"];

    public void Dispose() => scene.Dispose();

    SelectionButton CreateButton(GalleryAlien element, bool isValidToEquip = true)
    {
        var button = scene.Services.Resolve<SelectionButton.Factory>().Create(element, depthHandler: null, isValidToEquip);
        // The factory leaves the button below the pool, which would take it for a free one and ignore its return.
        button.Transform.SetParent(null);
        return button;
    }

    [Fact]
    public void An_equipped_element_is_dimmed_as_equipped_even_if_it_is_unfit_for_the_slot()
    {
        const float EquippedBrightness = .25f, UnfitBrightness = .1f;
        // In use and unfit at once, so the first reported value shows which state wins. The list
        // then reads .25 while equipped, .1 once InUse is false, and 1 after CleanButton.
        var element = new GalleryAlien(alien, tier: 3, level: 7) { InUse = true };
        var button = CreateButton(element, isValidToEquip: false);
        var brightnesses = new List<float>();
        // The event reports the new brightness.
        button.OnEquipStateChange += brightnesses.Add;
        button.UpdateDarkenState();
        element.InUse = false;
        button.UpdateEquippedStatus();
        button.CleanButton();
        Assert.Equal([EquippedBrightness, UnfitBrightness, 1], brightnesses);
    }

    [Fact]
    public void Selecting_an_element_removes_its_new_mark_and_a_pooled_button_forgets_its_listener()
    {
        var element = new GalleryAlien(alien, tier: 3, level: 7) { IsNew = true };
        var button = CreateButton(element);
        var calledListeners = new List<string>();
        button.AddListener(() => calledListeners.Add("first"));
        // A button has only one listener: the second replaces the first.
        button.AddListener(() => calledListeners.Add("second"));
        button.Button.Click();
        Assert.Equal(["second"], calledListeners);
        // The click alone keeps the mark; it goes when SetSelected is called.
        Assert.True(button.NewComp.IsActive);
        button.SetSelected(true);
        Assert.False(element.IsNew || button.NewComp.IsActive);

        // The same instance has to come back, or the click on it would prove nothing about a
        // forgotten listener. The list then still has only the entry from the first click.
        button.ReturnToPool();
        var reusedButton = CreateButton(new(alien, tier: 2, level: 1));
        Assert.Same(button, reusedButton);
        reusedButton.Button.Click();
        Assert.Single(calledListeners);
        Assert.Equal(2, reusedButton.CurrentTier);
    }

    [Fact]
    public void The_shown_level_can_be_held_back_until_a_lens_ends()
    {
        var info = CreateButton(new(alien, tier: 3, level: 7)).GetInChildren<SelectionButtonInfoAlien>()!;
        // Level 7 with an offset of -1 is shown as 6 until the lens finishes.
        var lens = info.RequestPreventLevelUpdate(levelOffset: -1);
        Assert.Equal("6", info.levelText.Text);
        lens.Finish();
        Assert.Equal("7", info.levelText.Text);
    }
}
