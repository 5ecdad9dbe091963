/*
 * Builds an encounter from the settings authored on the component and opens the arena's match
 * scene with it. Once the component starts, it makes the encounter the pending one, then a routine
 * loads the scene as soon as the loader can begin. Without an opponent the encounter stays as the
 * factory made it; otherwise its right team is replaced.
 */
using System.Collections;
using Vell.Game.WorldMap;

namespace Vell.Arena;

/// <summary>Starts a match of the arena with the settings that are authored here.</summary>
public sealed class CombatEncounterOverride : Component
{
    public const string MatchScene = "SceneMatchGame";

    [Authored] public FixedRewardsScriptable? fixedRewardScriptable;
    [Authored] public LotteryRewardsScriptable? lotteryRewardScriptable;
    [Authored] public EnvironmentScriptable? environmentScriptable;
    [Authored] public EncounterScriptingScriptable? encounterScripting;

    /// <summary>The opponent's aliens get the highest level in the player's team. Null to let the player's team fight against itself.</summary>
    [Authored] public CombatCharacterInstanceTemplateScriptable? opponent;

    [Inject] readonly AlienInstanceRecipe.FactoryFromBase alienFactory = null!;
    [Inject] readonly CombatCharacterInstanceRecipe.FactoryFromCombatTemplate opponentFactory = null!;
    [Inject] readonly PendingEncounterManager pendingEncounter = null!;
    [Inject] readonly EncounterFactoryDefault encounterFactory = null!;
    [Inject] readonly AsyncLoadManager sceneLoader = null!;

    public IEncounterInstance CreateEncounter()
    {
        var encounter = encounterFactory.Create(environmentScriptable, encounterScripting, fixedRewardScriptable, lotteryRewardScriptable);
        if (opponent == null) return encounter;
        // Levels 12, 15 and 9 give 15. A left team without aliens gives 1, as Max would throw on
        // an empty sequence.
        int level = encounter.LeftTeam.Aliens.Select(static alien => alien.Progress.Level.Current).DefaultIfEmpty(1).Max();
        // Only the level is worked out here: base, archetype and star tier come from the template,
        // and the difficulty from the left team.
        encounter.RightTeam = new(encounter.LeftTeam.Difficulty, [opponentFactory.Create(difficultyRating: 0, opponent)],
            opponent.AlienLoadoutTemplates.ConvertAll(alien => alienFactory.Create(alien.AlienBase, alien.ArchetypeId, alien.StarTier, level)));
        return encounter;
    }

    protected override void Start()
    {
        Snitch.Log("CombatEncounterOverride: Encounter Overridden by: " + Name);
        // Has to come before the load, so that the encounter is already pending when the scene
        // opens.
        pendingEncounter.SetPendingEncounter(CreateEncounter());
        StartRoutine(LoadMatch());
    }

    IEnumerator LoadMatch()
    {
        while (!sceneLoader.CanBeginAsyncLoad) yield return null;
        sceneLoader.TryLoadSceneAsync(MatchScene);
    }
}
