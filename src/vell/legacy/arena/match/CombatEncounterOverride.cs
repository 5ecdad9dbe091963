/*
 * Builds an encounter from the authored assets, makes it the pending one and loads the match
 * scene. Start does the first two steps at once and leaves the load to a routine, since the scene
 * loader may still be busy.
 */
using System.Collections;
using Vell.Game.WorldMap;

namespace Vell.Legacy.Arena;

/// <summary>Starts a match by hand: the player's team against itself, with whatever is authored here.</summary>
public sealed class CombatEncounterOverride : Component
{
    public const string MatchScene = "SceneMatchGame";

    /// <summary>
    /// Each of these four may stay empty; CreateEncounter passes them on as they are.
    /// </summary>
    [Authored] public FixedRewardsScriptable? fixedRewardScriptable;
    [Authored] public LotteryRewardsScriptable? lotteryRewardScriptable;
    [Authored] public EnvironmentScriptable? environmentScriptable;
    [Authored] public EncounterScriptingScriptable? encounterScripting;

    [Inject] readonly PendingEncounterManager pendingEncounter = null!;
    [Inject] readonly EncounterFactoryDefault encounterFactory = null!;
    [Inject] readonly AsyncLoadManager sceneLoader = null!;

    public IEncounterInstance CreateEncounter() =>
        encounterFactory.Create(environmentScriptable, encounterScripting, fixedRewardScriptable, lotteryRewardScriptable);

    protected override void Start()
    {
        Snitch.Log("CombatEncounterOverride: Encounter Overridden by: " + Name);
        // Comes before the load, so that the encounter is already in place when the match scene
        // starts.
        pendingEncounter.SetPendingEncounter(CreateEncounter());
        StartRoutine(LoadMatch());
    }

    IEnumerator LoadMatch()
    {
        while (!sceneLoader.CanBeginAsyncLoad) yield return null;
        // Follows the check without a yield, so no other routine gets a turn between the two.
        sceneLoader.TryLoadSceneAsync(MatchScene);
    }
}
