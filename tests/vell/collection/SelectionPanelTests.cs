using Kestra.Vantrel;
using Kestra.Vantrel.Dialog;
using Vell.App;
using Vell.App.Debug;
using Vell.Game.Dialogue;
using Vell.Game.Menu;
using Vell.Game.Tutorial;
using Vell.Tests.App;

namespace Vell.Tests.Collection;

/// <summary>The list of aliens for a place of the team, as a player uses it.</summary>
public sealed class SelectionPanelTests : IDisposable
{
    const int Owned = 60;

    readonly TestGame game = TestGame.InMenu();
    readonly Inventory inventory;
    readonly TeamSelectorComp team;

    public SelectionPanelTests()
    {
        var navigation = game.Resolve<PanelNavigationController>();
        inventory = game.Resolve<Inventory>();
        new GalleryCollection(game.World.Scenes.Find(MenuScene.Name)!.Container).Fill(Owned - inventory.GetAllAliens().Count);
        game.Tap(navigation.NavOverlay.GetTrayButtonTransform(navigation.Tabs.First(static tab => tab.AssetName == "Team"))!);
        game.Until(() => navigation is { AtRoot: true, NonInteractive: false });
        team = game.World.Scenes.Find<TeamSelectorComp>()!;
    }

    public void Dispose() => game.Dispose();

    SelectionPanel Open()
    {
        team.StartAlienDive(team.TorkSlots[0].LinkedSlot!);
        var panel = game.World.Scenes.Find<SelectionPanel>()!;
        game.Until(() => panel.interactionGroup.Interactable);
        return panel;
    }

    void Leave(SelectionPanel panel)
    {
        game.Press(Key.Escape);
        game.Until(() => !panel.Object.IsActive);
    }

    /// <summary>In the order of the screen.</summary>
    static List<SelectionButton> Cards(SelectionPanel panel) =>
        [.. panel.Object.GetAllInChildren<SelectionButton>().OrderByDescending(static card => MathF.Round(card.Transform.Position.Y)).ThenBy(static card => card.Transform.Position.X)];

    [Fact]
    public void A_tap_on_words_that_stay_opens_nothing_behind_them()
    {
        game.Resolve<VellDialogService>().StartDialog("tutorial_team_slot_01", allowEnvironmentBg: false);
        game.Step(60);
        game.Tap(game.World.Scenes.Find<TextDisplayer>(includeInactive: false)!.message);
        game.Step(60);
        Assert.True(game.Resolve<PanelNavigationController>() is { AtRoot: true, NonInteractive: false });
    }

    [Fact]
    public void What_is_new_comes_first_once_and_the_orders_take_turns()
    {
        var panel = Open();
        Assert.Equal($"{Owned}/200", panel.CollectionInfoCountText.Text);
        Assert.Equal(["Newest", "Stars", "Level", "Type", "Name", "Newest"], Enumerable.Range(0, 6).Select(_ =>
        {
            string order = panel.sortText.Text;
            game.Tap(panel.SortButton);
            return order;
        }));
        // After those in the team.
        var cards = Cards(panel);
        Assert.Equal([true, true, true, false], cards.Take(4).Select(static card => card.ReferenceElement!.InUse));
        Leave(panel);
        Assert.Equal(0, inventory.GetNewAlienCount());
        Assert.Equal("Stars", Open().sortText.Text);
    }

    [Fact]
    public void A_long_list_has_cards_only_for_what_shows_and_gives_everything_back()
    {
        var panel = Open();
        int most = Cards(panel).Count;
        Assert.InRange(most, 12, 30);
        var seen = new HashSet<string>();
        for (float place = 1; place > -.01f; place -= .04f)
        {
            panel.ScrollView.VerticalPosition = place;
            game.Step(2);
            Cards(panel).ForEach(card => seen.Add(card.ReferenceElement!.InstanceID));
        }
        Assert.Equal(Owned, seen.Count);
        Leave(panel);
        Assert.Empty(panel.Object.GetAllInChildren<FillableSlotAvatarSprite>(includeInactive: true));
        Assert.Empty(panel.Object.GetAllInChildren<SelectionButtonInfoAlien>(includeInactive: true));
        Assert.Same(panel, Open());
    }

    [Fact]
    public void What_is_gone_leaves_the_list_and_the_focus_stays_on_what_was_chosen_in_it()
    {
        var panel = Open();
        var cards = Cards(panel);
        string chosen = cards[4].ReferenceElement!.InstanceID, gone = cards[5].ReferenceElement!.InstanceID;
        game.Tap(cards[4].Button);
        inventory.DeleteAlien(gone);
        panel.ReconfigureSelection();
        Assert.Equal($"{Owned - 1}/200", panel.CollectionInfoCountText.Text);
        Assert.DoesNotContain(Cards(panel), card => card.ReferenceElement!.InstanceID == gone);
        Assert.Equal(chosen, panel.focusComp.CachedFocus?.Data.InstanceID);

        inventory.DeleteAlien(chosen);
        panel.ReconfigureSelection();
        Assert.Null(panel.focusComp.CachedFocus);
    }

    [Fact]
    public void The_arrows_lead_around_the_team()
    {
        var panel = Open();
        List<string> places = [];
        for (int i = 0; i < 4; i++)
        {
            places.Add(panel.placeText.Text);
            Assert.Equal(panel.SelectionSlot.ReferenceElement!.InstanceID, panel.focusComp.CachedFocus!.Data.InstanceID);
            game.Tap(panel.IncrementSelectionSlot);
        }
        Assert.Equal(["Team spot 1", "Team spot 2", "Team spot 3", "Team spot 1"], places);
    }

    [Fact]
    public void The_tutorial_leads_to_the_missing_alien_and_only_then_back()
    {
        inventory.UnequipAlien(0);
        var wish = (TutorialRequirementEquipNumAlien)game.Resolve<TutorialRequirementFactory>().Create(new TutorialRequirementEquipNumAlienDescriptor { NumAliensToEquip = 3 })!;
        SelectionPanel panel = null!;
        panel = game.Resolve<SelectionPanel.Factory>().Create(new()
        {
            onClose = () => panel.SetActive(false),
            initialFocus = game.Resolve<InventoryUI>().GetAlienLoadOut()[0],
            forElements = game.Resolve<InventoryUI>().GetAllAliens,
            forcedPrimarySortingMetrics = [game.Resolve<SelectionSortingByEquipped>()],
            tutorialReq = wish,
        });
        panel.SetActive(true);
        game.Until(() => game.World.Scenes.Find<PointyFinger>() != null);
        var card = Cards(panel).Single(static card => card.IsHighlight);
        Assert.False(card.ReferenceElement!.InUse);
        game.Press(Key.Escape);
        game.Step(10);
        Assert.True(panel.IsFullyActive());

        game.Tap(card.Button);
        Assert.DoesNotContain(Cards(panel), static card => card.IsHighlight);
        game.Until(() => panel.focusComp.FocusSelectMainButton.Interactable);
        game.Step(10);
        // Many people tap everything twice.
        for (int i = 0; i < 2; i++) game.Tap(panel.focusComp.FocusSelectMainButton);
        Assert.Equal(3, inventory.GetNumEquippedAliens());
        wish.UpdateSatisfaction();
        game.Step(20);
        // Who lets the third one rest again isn't sent back with two.
        game.Tap(panel.focusComp.FocusSelectMainButton);
        game.Press(Key.Escape);
        game.Step(20);
        Assert.Equal((2, true), (inventory.GetNumEquippedAliens(), panel.IsFullyActive()));
        game.Tap(panel.focusComp.FocusSelectMainButton);
        wish.UpdateSatisfaction();
        game.Step(2);
        Leave(panel);
    }
}
