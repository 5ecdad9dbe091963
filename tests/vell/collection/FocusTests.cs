using Vell.App.Debug;
using Vell.Game.Menu;
using Vell.Tests.Menu;

namespace Vell.Tests.Collection;

/// <summary>What the main button of the selection panel does for the chosen element.</summary>
public sealed class FocusTests : IDisposable
{
    readonly TestServiceScene scene = new();
    readonly Container services;
    readonly Inventory inventory;
    readonly SelectionPanel panel;

    public FocusTests()
    {
        services = CollectionStage.CreateServices(scene.Services.CreateSubContainer(RewardStage.Install));
        inventory = services.Resolve<Inventory>();
        new GalleryCollection(services).Fill(5);
        inventory.UnequipAlien(2);
        panel = CollectionStage.ChooseAlien(services, () => panel!.SetActive(false));
        panel.SetActive(true);
        scene.Test.Seconds(1);
    }

    public void Dispose() => scene.Dispose();

    FocusComp Focus => panel.focusComp;

    void Choose(string alien)
    {
        panel.Object.GetAllInChildren<SelectionButton>().Single(button => button.ReferenceElement!.InstanceID == alien).Button.Click();
        scene.Test.Seconds(.5);
    }

    [Theory]
    [InlineData("gallery3", "panel_selection_equip", "gallery3 gallery1 ", "panel_selection_unequip")]
    [InlineData("gallery1", "panel_selection_generic_swap", "gallery1 gallery0 ", "panel_selection_unequip")]
    [InlineData("gallery0", "panel_selection_unequip", " gallery1 ", "panel_selection_equip")]
    public void It_fills_the_place_changes_places_with_a_neighbour_or_empties_it(string alien, string text, string team, string next)
    {
        Choose(alien);
        int others = 0;
        Focus.FocusSelectMainButton.OnClick += () => others++;
        Assert.Equal(Words.Menu(text).Localize(services.Resolve<Framework.Localization.LocalizationHelper>()), Focus.focusSelectMainButtonText.Text);
        Focus.FocusSelectMainButton.Click();
        Assert.Equal(team, string.Join(' ', inventory.GetAlienLoadOut().Select(slot => slot.SlottedItem)));
        // What the button does next was decided within the tap; whoever else listens still does.
        Assert.Equal(Words.Menu(next).Localize(services.Resolve<Framework.Localization.LocalizationHelper>()), Focus.focusSelectMainButtonText.Text);
        Focus.FocusSelectMainButton.Click();
        Assert.Equal(2, others);
    }

    [Fact]
    public void The_page_opens_once_and_the_list_returns_with_the_same_choice_and_what_came_meanwhile()
    {
        Choose("gallery3");
        Focus.FocusInfoButton.OpenInfo();
        Focus.FocusInfoButton.OpenInfo();
        scene.Test.Seconds(1);
        var page = Assert.Single(scene.Scene.Roots, root => root.Get<InfoPanelAlien>() is { } shown && shown.IsFullyActive()).Get<InfoPanelAlien>()!;
        Assert.False(panel.IsFullyActive());
        services.Resolve<InventoryAlienCreator>().TryCreateAlienInstance(out var bought, "bolgrum", "0", "bought", tier: 1, level: 1, xp: 0);
        inventory.AddAlien(bought!, isNew: true);
        services.Resolve<IPanelNavigationController>().PopPanel();
        scene.Test.Seconds(1);
        Assert.True(panel.IsFullyActive() && !page.Object.IsActiveInHierarchy);
        Assert.Equal(("gallery3", "6/200"), (Focus.CachedFocus?.Data.InstanceID, panel.CollectionInfoCountText.Text));
    }
}
