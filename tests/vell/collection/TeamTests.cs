/*
 * Plays the menu and the map by touch and checks how the team is shown, filled automatically and
 * emptied. Each test creates its own game, because they start in different scenes and one of them
 * restarts the game on stored data. Until runs the game until a condition holds, and the tests use
 * it after taps that start a transition. OpenTeamTab and GetNavigation are shared by the tests
 * that begin in the menu.
 */
using Vell.App;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.WorldMap;
using Vell.Server.Testing;
using Vell.Tests.App;

namespace Vell.Tests.Collection;

/// <summary>Tests how a player sees and changes the team, by touch.</summary>
public sealed class TeamTests
{
    [Fact]
    public void Empty_team_slots_appear_first_and_the_filled_ones_follow_one_after_the_other()
    {
        using var game = new TestGame(MenuScene.Name);
        var team = OpenTeamTab(game);
        FillableSlot[] slots = [.. team.teamSelectorComp.AllSlots];
        List<int> order = [];
        // The condition also does the recording: whenever it is checked, it notes slots that have
        // become active for the first time. Slots that appear between two checks are noted by
        // index, so the order is only as fine as the checks.
        game.Until(() =>
        {
            for (int i = 0; i < slots.Length; i++)
                if (slots[i].Active && !order.Contains(i)) order.Add(i);
            return order.Count == slots.Length;
        });
        // The first slot is for the hero, the others are for aliens. A new player has a hero and two aliens, so the last slot is empty.
        Assert.Equal([3, 0, 1, 2], order);
        Assert.Equal("CHOOSE AN ALIEN", slots[3].EmptySlotName!.Text);
        game.Until(() => slots[2].IsFullyLoaded);
        // Slot 2 shows the alien with index 1, because the hero takes slot 0. The name is compared
        // only after the slot has loaded.
        Assert.Equal(game.Resolve<IReadableInventory>().GetEquipedAliens()[1].Representation.LocalizedName, slots[2].SlotName!.Text);

        game.Until(() => GetNavigation(game).AtRoot);
        game.Tap(slots[0]);
        game.Until(() => GetNavigation(game).CurrentPanel is SelectionPanel choice && choice.IsFullyActive());
        // The slots of the team disappear while the choice is open and have to come back after
        // Escape.
        game.Until(() => Array.TrueForAll(slots, static slot => !slot.Active));
        game.Press(Key.Escape);
        game.Until(() => Array.TrueForAll(slots, static slot => slot.Active));
    }

    [Fact]
    public void After_the_tenth_battle_a_button_equips_and_stores_the_best_team_of_different_aliens()
    {
        // Both games of this test use this folder. The first is disposed at the end of its block,
        // before the second opens the data.
        string folder = Path.Combine(TestServer.Shared.Folder, "best-team");
        string[] bestAliens;
        using (var game = new TestGame(MenuScene.Name, dataFolder: folder))
        {
            // Marks the tenth encounter as complete directly in the progress, which stands in for
            // playing ten battles.
            game.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress("MapTrainingMode")!
                .CreateNodeSave("MapTrainingModeZone01", "MapTrainingModeZone01Encounter10").State = WorldMapNodeState.Complete;
            var request = game.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
            // The expected order follows the level (10, 9, 8) and not the tier, as the bolgrum
            // with tier 5 comes second. AddAlien only puts the aliens into the request; they reach
            // the profile when it is sent.
            bestAliens = [AddAlien("vespra", tier: 3, level: 10), AddAlien("bolgrum", tier: 5, level: 9), AddAlien("lumbell", tier: 1, level: 8)];
            // This second vespra has a higher level than the bolgrum and the lumbell, but must
            // stay out: the team takes one alien of a kind, and the other vespra has the higher
            // tier.
            AddAlien("vespra", tier: 2, level: 10);
            var change = game.Resolve<ProfileInterface>().SendCustomRequest(request);
            game.Until(() => !change.IsPending());

            // The button appears when the menu is opened the next time.
            var oldNavigation = GetNavigation(game);
            game.Resolve<AsyncLoadManager>().TryLoadSceneAsync(MenuScene.Name);
            // Both scenes have the same name, so finding a menu isn't enough. The old navigation
            // must be gone first, or the test could go on in the scene that is being left.
            game.Until(() => !oldNavigation.IsAlive() && game.World.Scenes.Find(MenuScene.Name) is { HasServices: true });
            var team = OpenTeamTab(game);
            game.Until(() => GetNavigation(game) is { AtRoot: true, NonInteractive: false });
            game.Tap(team.teamSelectorComp.autoEquipButton);
            Assert.Equal(bestAliens, game.Resolve<IReadableInventory>().GetAliensLoadOutInstanceIds());
            // The best team is already equipped now, so the button has nothing left to do.
            Assert.False(team.teamSelectorComp.autoEquipButton.Interactable);
            // The game ends with this block, so the test first waits for the sync panel to go. The
            // restarted game can know the team only from what was stored.
            game.Until(() => game.Resolve<OnlineSyncPanel>().IsFullyOffscreen);

            // Returns the alien's instance ID.
            string AddAlien(string baseID, int tier, int level)
            {
                // The ID is made here and not taken from the result, so the test knows which alien
                // to expect before the profile has changed.
                string instanceID = game.Resolve<InventoryAlienCreator>().GenerateUniqueAlienInstanceID();
                request.AddItem(new ProfileRequestItemAddAlien(baseID, archetypeID: "0", instanceID, tier, level));
                return instanceID;
            }
        }
        using var restartedGame = new TestGame(MenuScene.Name, dataFolder: folder);
        Assert.Equal(bestAliens, restartedGame.Resolve<IReadableInventory>().GetAliensLoadOutInstanceIds());
    }

    [Fact]
    public void The_team_can_be_changed_on_the_map_and_without_aliens_the_battle_button_is_disabled()
    {
        using var game = new TestGame(MapScene.Name);
        var map = game.Resolve<ProgressionMapPanel>();
        // The robot taps on the next battle of the map, which raises the panel.
        game.Robot.IsPlaying = true;
        game.Until(() => map.PanelAnimator.IsInState(ProgressionMapPanel.RaisedState));
        // The robot has to stop as soon as the panel is raised, otherwise it would go on tapping
        // while the test does.
        game.Robot.IsPlaying = false;
        // This is the state to compare with at the end: with two aliens the battle can start and
        // nothing points to the equip button.
        Assert.True(map.battleButton.Interactable && !map.equipHighlight.IsActive);
        game.Tap(map.equipButton);
        // Unequips both aliens of a new player.
        for (int i = 0; i < 2; i++)
        {
            // This wait serves both rounds: in the first the panel has just been opened from the
            // map, in the second the game returns to it from the choice.
            game.Until(() => game.World.Scenes.Find<ProgressionMapEquipPanel>(includeInactive: false) is { } team && team.IsFullyActive());
            game.Step(10);
            game.Tap(game.World.Scenes.Find<ProgressionMapEquipPanel>()!._teamSelectorComp.TorkSlots[i]);
            game.Until(() => game.World.Scenes.Find<SelectionPanel>(includeInactive: false) is { } choice && choice.IsFullyActive());
            game.Step(10);
            // The alien of the tapped slot is in focus and equipped, so the main button takes it
            // out of the team.
            game.Tap(game.World.Scenes.Find<FocusComp>(includeInactive: false)!.FocusSelectMainButton);
            game.Press(Key.Escape);
        }
        game.Until(() => game.World.Scenes.Find<ProgressionMapEquipPanel>(includeInactive: false) is { } team && team.IsFullyActive());
        game.Step(10);
        game.Press(Key.Escape);
        // Inactive panels are left out of the search, so null means that the panel is closed and
        // the map can be checked.
        game.Until(() => game.World.Scenes.Find<ProgressionMapEquipPanel>(includeInactive: false) == null);
        Assert.False(map.battleButton.Interactable);
        Assert.True(map.equipHighlight.IsActive);
        Assert.False(map.leftSideCharacters[0].Object.IsActive);
    }

    static PanelNavigationController GetNavigation(TestGame game) => game.Resolve<PanelNavigationController>();

    /// <summary>
    /// Returns right after the tap, while the tab may still be moving in. Callers that want to tap
    /// on the panel wait for the navigation to be at its root first.
    /// </summary>
    static NavigableTeamPanel OpenTeamTab(TestGame game)
    {
        var navigation = GetNavigation(game);
        game.UntilMenu();
        var tab = navigation.Tabs.First(static tab => tab.AssetName == "Team");
        game.Tap(navigation.NavOverlay.GetTrayButtonTransform(tab)!);
        return (NavigableTeamPanel)navigation.GetPanel(tab);
    }
}
