using Vell.App.Debug;
using Vell.Game.Menu;
using Vell.Tests.Menu;

namespace Vell.Tests.Collection;

/// <summary>Tests what the buttons of the selection panel do for the chosen element.</summary>
public sealed class FocusTests : IDisposable
{
    readonly TestServiceScene scene = new();
    readonly Container services;
    readonly Inventory inventory;
    readonly SelectionPanel panel;

    public FocusTests()
    {
        services = CollectionFixture.CreateServices(scene.Services.CreateSubContainer(RewardStage.Install));
        inventory = services.Resolve<Inventory>();
        // The player owns the aliens gallery0 to gallery4. The first two are in the team, whose third slot is empty.
        new CollectionFiller(services).AddAliens(5);
        inventory.UnequipAlien(2);
        // The player chooses an alien for the first slot.
        panel = CollectionFixture.OpenAlienSelection(services, () => panel!.SetActive(false));
        panel.SetActive(true);
        scene.Test.RunSeconds(1);
    }

    public void Dispose() => scene.Dispose();

    /// <summary>The part of the panel that shows the chosen element and its buttons.</summary>
    FocusComp Focus => panel.focusComp;

    void Choose(string alien)
    {
        panel.Object.GetAllInChildren<SelectionButton>().Single(button => button.ReferenceElement!.InstanceID == alien).Button.Click();
        scene.Test.RunSeconds(.5);
    }

    /// <param name="expectedTeam">The aliens in the three slots after a tap on the button, separated by spaces.</param>
    [Theory]
    [InlineData("gallery3", "panel_selection_equip", "gallery3 gallery1 ", "panel_selection_unequip")]
    [InlineData("gallery1", "panel_selection_generic_swap", "gallery1 gallery0 ", "panel_selection_unequip")]
    [InlineData("gallery0", "panel_selection_unequip", " gallery1 ", "panel_selection_equip")]
    public void The_main_button_equips_swaps_or_unequips_the_chosen_alien(string alien, string textKey, string expectedTeam, string nextTextKey)
    {
        Choose(alien);
        int clickCount = 0;
        Focus.FocusSelectMainButton.OnClick += () => clickCount++;
        Assert.Equal(UIText.Menu(textKey).Localize(services.Resolve<Framework.Localization.LocalizationHelper>()), Focus.focusSelectMainButtonText.Text);
        Focus.FocusSelectMainButton.Click();
        Assert.Equal(expectedTeam, string.Join(' ', inventory.GetAlienLoadOut().Select(slot => slot.SlottedItem)));
        // The tap has also given the button its next text and action. That must not unsubscribe the test's own listener.
        Assert.Equal(UIText.Menu(nextTextKey).Localize(services.Resolve<Framework.Localization.LocalizationHelper>()), Focus.focusSelectMainButtonText.Text);
        Focus.FocusSelectMainButton.Click();
        Assert.Equal(2, clickCount);
    }

    [Fact]
    public void The_info_page_opens_once_and_the_list_returns_with_its_selection_and_new_aliens()
    {
        Choose("gallery3");
        Focus.FocusInfoButton.OpenInfo();
        Focus.FocusInfoButton.OpenInfo();
        scene.Test.RunSeconds(1);
        var page = Assert.Single(scene.Scene.Roots, root => root.Get<InfoPanelAlien>() is { } infoPanel && infoPanel.IsFullyActive()).Get<InfoPanelAlien>()!;
        Assert.False(panel.IsFullyActive());
        services.Resolve<InventoryAlienCreator>().TryCreateAlienInstance(out var newAlien, "bolgrum", archetypeID: "0", "bought", tier: 1, level: 1, xp: 0);
        inventory.AddAlien(newAlien!, isNew: true);
        services.Resolve<IPanelNavigationController>().PopPanel();
        scene.Test.RunSeconds(1);
        Assert.True(panel.IsFullyActive() && !page.Object.IsActiveInHierarchy);
        Assert.Equal("gallery3", Focus.CachedFocus?.Data.InstanceID);
        // Five aliens and the new one, of at most 200.
        Assert.Equal("6/200", panel.CollectionInfoCountText.Text);
    }
}
