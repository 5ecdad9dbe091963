/*
 * Drives a running game through its menu by taps and key presses, and checks how the list of the
 * player's aliens is sorted, scrolled, pooled, edited and closed. The constructor fills the
 * inventory and switches to the team tab, so the tests start from the same state, and Dispose ends
 * the game again. Tests of the list call Open, which waits until the panel takes input, read the
 * screen with GetCards, and close with Leave. The tutorial test creates its own panel instead,
 * because it has to pass in a requirement that can block closing.
 */
using Kestra.Vantrel;
using Kestra.Vantrel.Dialog;
using Vell.App;
using Vell.App.Debug;
using Vell.Game.Dialogue;
using Vell.Game.Menu;
using Vell.Game.Tutorial;
using Vell.Tests.App;

namespace Vell.Tests.Collection;

/// <summary>Tests the panel in which the player chooses an alien for a slot of the team, by touch.</summary>
public sealed class SelectionPanelTests : IDisposable
{
    /// <summary>
    /// This is the total after filling, not the number added. It has to stay well above the 30
    /// cards that the scrolling test allows, or that test couldn't show that cards are reused.
    /// </summary>
    const int OwnedAliens = 60;

    readonly TestGame game = TestGame.InMenu();
    readonly Inventory inventory;
    readonly TeamSelectorComp team;

    public SelectionPanelTests()
    {
        var navigation = game.Resolve<PanelNavigationController>();
        inventory = game.Resolve<Inventory>();
        // Only the difference is added: a profile that starts with 3 aliens gets 57 more.
        new CollectionFiller(game.World.Scenes.Find(MenuScene.Name)!.Container).AddAliens(OwnedAliens - inventory.GetAllAliens().Count);
        game.Tap(navigation.NavOverlay.GetTrayButtonTransform(navigation.Tabs.First(static tab => tab.AssetName == "Team"))!);
        game.Until(() => navigation is { AtRoot: true, NonInteractive: false });
        team = game.World.Scenes.Find<TeamSelectorComp>()!;
    }

    public void Dispose() => game.Dispose();

    /// <summary>Opens the panel for the first slot of the team.</summary>
    SelectionPanel Open()
    {
        // This starts the choice on the slot itself, without a tap, so the result doesn't depend
        // on where the slot is on the screen.
        team.StartAlienDive(team.TorkSlots[0].LinkedSlot!);
        var panel = game.World.Scenes.Find<SelectionPanel>()!;
        game.Until(() => panel.interactionGroup.Interactable);
        return panel;
    }

    /// <summary>
    /// Waits until the panel's object is inactive, because the checks after it (new aliens, pooled
    /// parts, reopening) hold only once closing has finished.
    /// </summary>
    void Leave(SelectionPanel panel)
    {
        game.Press(Key.Escape);
        game.Until(() => !panel.Object.IsActive);
    }

    /// <summary>Returns the cards in the order in which the screen shows them.</summary>
    static List<SelectionButton> GetCards(SelectionPanel panel) =>
        [.. panel.Object.GetAllInChildren<SelectionButton>().OrderByDescending(static card => MathF.Round(card.Transform.Position.Y)).ThenBy(static card => card.Transform.Position.X)];

    [Fact]
    public void A_tap_on_a_dialogue_text_opens_nothing_behind_it()
    {
        game.Resolve<VellDialogService>().StartDialog("tutorial_team_slot_01", allowEnvironmentBg: false);
        game.Step(60);
        // The tap hits the text, which lies in front of the team tab. If it passed through, it
        // could open a panel there and the navigation would no longer be at its root.
        game.Tap(game.World.Scenes.Find<TextDisplayer>(includeInactive: false)!.message);
        game.Step(60);
        Assert.True(game.Resolve<PanelNavigationController>() is { AtRoot: true, NonInteractive: false });
    }

    [Fact]
    public void A_button_cycles_the_sort_order_which_starts_at_newest_only_if_there_are_new_aliens()
    {
        var panel = Open();
        Assert.Equal($"{OwnedAliens}/200", panel.CollectionInfoCountText.Text);
        // The text is read before the tap, so six rounds show the five orders and the return to
        // the first. The sixth tap then moves from "Newest" on to "Stars".
        Assert.Equal(["Newest", "Stars", "Level", "Type", "Name", "Newest"], Enumerable.Range(0, 6).Select(_ =>
        {
            string order = panel.sortText.Text;
            game.Tap(panel.SortButton);
            return order;
        }));
        // The aliens of the team come before all others.
        var cards = GetCards(panel);
        // Exactly three cards in use come first, although the list is sorted by stars at this
        // point: the team outranks the chosen order.
        Assert.Equal([true, true, true, false], cards.Take(4).Select(static card => card.ReferenceElement!.InUse));
        Leave(panel);
        // Nothing was tapped in the list itself, so showing the panel and leaving it is enough for
        // the aliens to lose their "new" state.
        Assert.Equal(0, inventory.GetNewAlienCount());
        Assert.Equal("Stars", Open().sortText.Text);
    }

    [Fact]
    public void A_long_list_has_cards_only_for_visible_aliens_and_pools_them_when_it_closes()
    {
        var panel = Open();
        int cardCount = GetCards(panel).Count;
        // The lower bound shows that the screen is filled, the upper one that 60 aliens don't get
        // 60 cards.
        Assert.InRange(cardCount, 12, 30);
        var ids = new HashSet<string>();
        // Scrolls from the top (1) to the bottom (0).
        for (float position = 1; position > -.01f; position -= .04f)
        {
            // Steps of .04 give 26 positions. The loop's limit is slightly below 0, so that
            // rounding errors in the repeated subtraction can't drop the last one.
            panel.ScrollView.VerticalPosition = position;
            game.Step(2);
            // Cards are reused for other aliens while scrolling, so the test collects the IDs of
            // the aliens and not the cards. The set ignores those that stay visible over several
            // positions.
            GetCards(panel).ForEach(card => ids.Add(card.ReferenceElement!.InstanceID));
        }
        Assert.Equal(OwnedAliens, ids.Count);
        Leave(panel);
        // Inactive children are searched too: after closing, the sprites and info parts must have
        // left the panel, not just be hidden in it.
        Assert.Empty(panel.Object.GetAllInChildren<FillableSlotAvatarSprite>(includeInactive: true));
        Assert.Empty(panel.Object.GetAllInChildren<SelectionButtonInfoAlien>(includeInactive: true));
        Assert.Same(panel, Open());
    }

    [Fact]
    public void A_deleted_alien_leaves_the_list_and_the_selection_stays_unless_that_was_deleted()
    {
        var panel = Open();
        // The first three aliens are the team, so these two are not in it.
        var cards = GetCards(panel);
        // The IDs are read before anything is deleted, because a card can stand for another alien
        // once the list has been rebuilt.
        string selectedId = cards[4].ReferenceElement!.InstanceID, deletedId = cards[5].ReferenceElement!.InstanceID;
        game.Tap(cards[4].Button);
        inventory.DeleteAlien(deletedId);
        // The test changes the inventory behind the panel's back, so it asks the panel to rebuild
        // its list before it looks at the cards.
        panel.ReconfigureSelection();
        Assert.Equal($"{OwnedAliens - 1}/200", panel.CollectionInfoCountText.Text);
        Assert.DoesNotContain(GetCards(panel), card => card.ReferenceElement!.InstanceID == deletedId);
        Assert.Equal(selectedId, panel.focusComp.CachedFocus?.Data.InstanceID);

        inventory.DeleteAlien(selectedId);
        panel.ReconfigureSelection();
        Assert.Null(panel.focusComp.CachedFocus);
    }

    [Fact]
    public void The_arrow_button_cycles_through_the_slots_of_the_team()
    {
        var panel = Open();
        List<string> slotNames = [];
        for (int i = 0; i < 4; i++)
        {
            slotNames.Add(panel.placeText.Text);
            // Slot and focus have to move together: after each tap the alien in focus is the one
            // in the slot that the arrow has reached. The fourth round is back at the first slot.
            Assert.Equal(panel.SelectionSlot.ReferenceElement!.InstanceID, panel.focusComp.CachedFocus!.Data.InstanceID);
            game.Tap(panel.IncrementSelectionSlot);
        }
        Assert.Equal(["Team spot 1", "Team spot 2", "Team spot 3", "Team spot 1"], slotNames);
    }

    [Fact]
    public void The_tutorial_highlights_an_alien_to_equip_and_allows_leaving_only_with_a_full_team()
    {
        // Empties the first slot, which leaves two aliens equipped, one short of the three that
        // the requirement asks for.
        inventory.UnequipAlien(0);
        var requirement = (TutorialRequirementEquipNumAlien)game.Resolve<TutorialRequirementFactory>().Create(new TutorialRequirementEquipNumAlienDescriptor { NumAliensToEquip = 3 })!;
        // The variable is declared before the panel is created because the onClose callback
        // captures it. The callback runs only later, when the panel is assigned.
        SelectionPanel panel = null!;
        panel = game.Resolve<SelectionPanel.Factory>().Create(new()
        {
            onClose = () => panel.SetActive(false),
            initialFocus = game.Resolve<InventoryUI>().GetAlienLoadOut()[0],
            forElements = game.Resolve<InventoryUI>().GetAllAliens,
            forcedPrimarySortingMetrics = [game.Resolve<SelectionSortingByEquipped>()],
            tutorialReq = requirement,
        });
        panel.SetActive(true);
        game.Until(() => game.World.Scenes.Find<PointyFinger>() != null);
        // Single also checks that no second card is highlighted.
        var card = GetCards(panel).Single(static card => card.IsHighlight);
        Assert.False(card.ReferenceElement!.InUse);
        game.Press(Key.Escape);
        game.Step(10);
        Assert.True(panel.IsFullyActive());

        game.Tap(card.Button);
        Assert.DoesNotContain(GetCards(panel), static card => card.IsHighlight);
        game.Until(() => panel.focusComp.FocusSelectMainButton.Interactable);
        game.Step(10);
        // Many people tap everything twice: the second tap must not unequip the alien again.
        for (int i = 0; i < 2; i++) game.Tap(panel.focusComp.FocusSelectMainButton);
        // The first tap raises the count from 2 to 3. If the second had counted as well, it would
        // be 2 again.
        Assert.Equal(3, inventory.GetNumEquippedAliens());
        // The test checks the requirement itself, because it isn't part of a running tutorial.
        requirement.UpdateSatisfaction();
        // This pause separates the next tap from the double tap above, so that it does unequip the
        // alien.
        game.Step(20);
        // A player who unequips the third alien again can't leave with only two.
        game.Tap(panel.focusComp.FocusSelectMainButton);
        game.Press(Key.Escape);
        game.Step(20);
        Assert.Equal(2, inventory.GetNumEquippedAliens());
        Assert.True(panel.IsFullyActive());
        game.Tap(panel.focusComp.FocusSelectMainButton);
        // The requirement has to see the third alien again before Escape is pressed, otherwise
        // Leave would wait for a panel that stays open.
        requirement.UpdateSatisfaction();
        game.Step(2);
        Leave(panel);
    }
}
