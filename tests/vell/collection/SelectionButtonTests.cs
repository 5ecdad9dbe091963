using Vell.App.Debug;
using Vell.Tests.Menu;

namespace Vell.Tests.Collection;

public sealed class SelectionButtonTests : IDisposable
{
    readonly TestServiceScene scene = new();
    readonly AlienBaseScriptable alien;

    public SelectionButtonTests() => alien = scene.Services.Resolve<VellScriptableDatabase>().AllAlienBaseList["vespra"];

    public void Dispose() => scene.Dispose();

    SelectionButton Show(GalleryAlien element, bool fits = true)
    {
        var button = scene.Services.Resolve<SelectionButton.Factory>().Create(element, null, fits);
        button.Transform.SetParent(null);
        return button;
    }

    [Fact]
    public void An_equipped_element_is_dimmed_as_equipped_even_if_it_does_not_fit()
    {
        var element = new GalleryAlien(alien, 3, 7) { InUse = true };
        var button = Show(element, fits: false);
        var brightnesses = new List<float>();
        button.OnEquipStateChange += brightnesses.Add;
        button.UpdateDarkenState();
        element.InUse = false;
        button.UpdateEquippedStatus();
        button.CleanButton();
        Assert.Equal([.25f, .1f, 1], brightnesses);
    }

    [Fact]
    public void Selecting_an_element_removes_its_new_mark_and_a_pooled_button_forgets_its_listener()
    {
        var element = new GalleryAlien(alien, 3, 7) { IsNew = true };
        var button = Show(element);
        int taps = 0;
        button.AddListener(() => taps++);
        button.AddListener(() => taps += 10);
        button.Button.Click();
        Assert.Equal((10, true), (taps, button.NewComp.IsActive));
        button.SetSelected(true);
        Assert.Equal((false, false), (element.IsNew, button.NewComp.IsActive));

        button.ReturnToPool();
        var reusedButton = Show(new(alien, 2, 1));
        reusedButton.Button.Click();
        Assert.Equal((button, 10, 2), (reusedButton, taps, reusedButton.CurrentTier));
    }

    [Fact]
    public void The_shown_level_can_be_held_back_until_a_lens_ends()
    {
        var info = Show(new(alien, 3, 7)).GetInChildren<SelectionButtonInfoAlien>()!;
        var hold = info.RequestPreventLevelUpdate(-1);
        Assert.Equal("6", info.levelText.Text);
        hold.Finish();
        Assert.Equal("7", info.levelText.Text);
    }
}
