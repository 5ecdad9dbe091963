/*
 * Turns the requested destination, the tutorial's state and a tester's options into the path of
 * the scene to load. Choose makes the decision, and besides returning the path it may store a
 * pending encounter or a menu tab to focus. It therefore has to run before the scene is loaded,
 * and a call just to look up the path would change that state.
 */
using Vell.Game.Menu;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.App;

/// <summary>Chooses the scene in which the player begins, and prepares what it shows.</summary>
public sealed class FirstGameScene(
    World world, Destination destination, SceneDatabase sceneDB, TutorialTracker tutorialTracker, PendingMenuManager pendingMenuManager,
    PendingEncounterManager pendingEncounterManager, EncounterFactoryWorldMap encounterFactory, EncounterFactoryQuickPlay qpFactory,
    QuickPlaySettingsScriptable quickPlaySettings, TeamDifficultyHelper difficultyHelper, SparringBattles sparringBattles,
    [InjectOptional] DebugLaunchConfig? debugLaunchConfig = null)
{
    string Menu => sceneDB.Menu!.Scene.RuntimePath!;
    string Battle => sceneDB.Battle!.Scene.RuntimePath!;

    public string Choose()
    {
        // A battle needs an encounter, which is prepared below.
        if (destination.SceneName is { } sceneName && sceneName != Battle) return sceneName;
        // Without a requested scene, an active tutorial step goes first, even before CombatOnly,
        // and the menu is the normal result. A request for the battle skips this block, so it
        // leads to quick play with CombatOnly and to a sparring battle otherwise.
        if (destination.SceneName == null)
        {
            if (tutorialTracker.GetActiveBeg<TutorialBegNavigateToScene>() is { } tutorial) return FollowTutorial(tutorial.Scene);
            if (debugLaunchConfig is not { CombatOnly: true }) return Menu;
        }
        if (debugLaunchConfig is { CombatOnly: true }) return PrepareQuickPlay();
        sparringBattles.PrepareBattleIfMissing();
        return Battle;
    }

    /// <summary>Prepares a quick-play battle of a random slot, and returns the scene to load.</summary>
    public string PrepareQuickPlay()
    {
        pendingEncounterManager.SetPendingEncounter(CreateQuickPlay());
        return Battle;
    }

    string FollowTutorial(SceneSetting scene)
    {
        // This step and the next are each skipped when no such beg is active; the scene is
        // returned either way.
        if (tutorialTracker.GetActiveBeg<TutorialBegNavigateToMenuTab>() is { } menu) pendingMenuManager.SetFocus(menu.Tab, instructions: null);
        if (tutorialTracker.GetActiveBeg<TutorialBegCompleteWorldMapEncounter>() is { } encounter)
            pendingEncounterManager.SetPendingEncounter(encounterFactory.Create(encounter.ZoneScriptable, encounter.NodeScriptable, encounter.GalaxyId, GameMode.WorldMapStory, nodeSave: null));
        return scene.Scene.RuntimePath!;
    }

    IEncounterInstance CreateQuickPlay()
    {
        var slots = quickPlaySettings.encounterSlots;
        var slot = slots[world.Random.Range(0, slots.Length)];
        // Only the slot is random: the opponent is the first of its pool and the reward its first
        // continuous one, so neither list may be empty.
        var opponent = slot.characterPool!.characters[0];
        return qpFactory.Create(new()
        {
            MaxOpponents = 1,
            // A little harder than the player's own team.
            Difficulty = difficultyHelper.CalculatePlayersApproximateCurrentLoadoutDifficulty() + 1,
            Reward = slot.continuousRewards[0].FixedRewards,
            ChosenCharacters = [opponent],
            ExpMultiplier = 1,
            EncounterSlotID = slot.productionID,
            OpponentID = opponent.AssetName,
        });
    }
}
