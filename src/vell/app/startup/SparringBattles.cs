using Kestra.Vantrel.Tasks;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.WorldMap;

namespace Vell.App;

/// <summary>
/// Provides one battle after the other for the player's own team, when the game was opened in a battle.
/// Until the first win, the opponent is the weakest one of all; afterwards opponents are random and grow with the player.
/// </summary>
public sealed class SparringBattles(
    World world, Destination destination, PendingEncounterManager pendingEncounterManager, SceneDatabase sceneDatabase, VellScriptableDatabase database,
    IReadableInventory inventory, GameConstantsScriptable gameConstants, AlienInstanceRecipe.FactoryFromBase alienFactory,
    AlienInstanceRecipe.FactoryFromInventoryAlien ownAlienFactory, CombatCharacterInstanceRecipe.FactoryFromInventoryCharacter heroFactory,
    CombatCharacterInstanceRecipe.FactoryFromCombatTemplate opponentFactory) : IPeriodicTask
{
    const int TeamSize = 3;
    const string OpponentFolder = "ScriptableObjects/Opponents", WeakestOpponent = OpponentFolder + "/MapTrainingModeZone0101";

    public TaskConfiguration DefaultConfiguration { get; } = new(priority: 100); // The order among the periodic tasks doesn't matter.

    /// <summary>Whether the player has won a battle, which gives experience to aliens.</summary>
    bool HasWon => inventory.GetAllAliens().Any(static alien => alien.Progress.Level.Current > 1 || alien.Progress.XP.Current > 0);

    /// <summary>Runs between two scenes, so that the next battle includes everything that the player's aliens gained in the last one.</summary>
    public IPromise<TaskExecutionResult> ExecuteTask(TaskExecutionInstance instance)
    {
        PrepareBattleIfMissing();
        return new Deferred<TaskExecutionResult>().Resolve(TaskExecutionResult.SuccessResult);
    }

    /// <summary>Does nothing if the game wasn't opened in a battle, or if the next one is already chosen.</summary>
    public void PrepareBattleIfMissing()
    {
        if (destination.SceneName == BattleScene.Name && pendingEncounterManager.PendingEncounter == null) PrepareBattle();
    }

    void PrepareBattle()
    {
        var heroes = inventory.CreateTeamCharacters(heroFactory);
        var aliens = inventory.CreateTeamAliens(ownAlienFactory, heroes);
        // A team that consists only of guests has level 1 and one star.
        int level = aliens.Select(static alien => alien.Progress.Level.Current).DefaultIfEmpty(1).Max();
        int starTier = aliens.Select(static alien => alien.Progress.StarTier.Current).DefaultIfEmpty(1).Max();
        var opponent = HasWon
            ? OneOf(world.Resources.LoadAll<CombatCharacterInstanceTemplateScriptable>(OpponentFolder))
            : world.Resources.Load<CombatCharacterInstanceTemplateScriptable>(WeakestOpponent);
        var opponentAliens = HasWon ? FillUp([], level, starTier)
            : opponent.AlienLoadoutTemplates.ConvertAll(alien => alienFactory.Create(alien.AlienBase, alien.ArchetypeId, alien.StarTier, alien.Level));
        pendingEncounterManager.SetPendingEncounter(new MutableEncounterInstance
        {
            EncounterSource = new EncounterSourceAdHoc(sceneToAdvanceTo: sceneDatabase.Battle, sceneToAbortTo: sceneDatabase.Battle),
            LeftTeam = new(level, heroes, FillUp(aliens, level, starTier)),
            RightTeam = new(level, [opponentFactory.Create(difficultyRating: 0, opponent)], opponentAliens),
            EncounterEnvironment = OneOf(database.AllEnvironmentBaseList.Values.ToList()),
            DialogInformation = new(heroes.FirstOrDefault()?.CharacterRecipe.Representation.CharacterBase, opponent.CharacterBase!),
            FixedRewards = new FixedRewards { CurrencyRewards = [new(CurrencyType.BasicCurrency, gameConstants.EconomyScriptable.GetBasicCurrencyGainForBattle(level))] },
        });
    }

    /// <summary>Fills the team's free places with random aliens as guests, in their first form.</summary>
    List<AlienInstanceRecipe> FillUp(List<AlienInstanceRecipe> team, int level, int starTier)
    {
        var others = database.AllAlienBaseList.Values.Where(alien => !team.Exists(member => member.Representation.AlienBase == alien)).ToList();
        while (team.Count < TeamSize)
        {
            var alien = OneOf(others);
            others.Remove(alien);
            team.Add(alienFactory.Create(alien, archetypeId: "0", starTier, level));
        }
        return team;
    }

    T OneOf<T>(IReadOnlyList<T> all) => all[world.Random.Range(0, all.Count)];
}
