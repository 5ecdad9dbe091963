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
    const string Opponents = "ScriptableObjects/Opponents", WeakestOpponent = Opponents + "/MapTrainingModeZone0101";

    public TaskConfiguration DefaultConfiguration { get; } = new(100);

    bool HasWon => inventory.GetAllAliens().Any(static alien => alien.Progress.Level.Current > 1 || alien.Progress.XP.Current > 0);

    /// <summary>Runs between two scenes, so that the next battle includes everything that the player's aliens gained in the last one.</summary>
    public IPromise<TaskExecutionResult> ExecuteTask(TaskExecutionInstance instance)
    {
        SetNextIfWanted();
        return new Deferred<TaskExecutionResult>().Resolve(TaskExecutionResult.SuccessResult);
    }

    public void SetNextIfWanted()
    {
        if (destination.SceneName == BattleScene.Name && pendingEncounterManager.PendingEncounter == null) SetNext();
    }

    void SetNext()
    {
        var heroes = inventory.CreateTeamCharacters(heroFactory);
        var aliens = inventory.CreateTeamAliens(ownAlienFactory, heroes);
        // A team that consists only of guests has level 1 and one star.
        int level = aliens.Select(static alien => alien.Progress.Level.Current).DefaultIfEmpty(1).Max();
        int stars = aliens.Select(static alien => alien.Progress.StarTier.Current).DefaultIfEmpty(1).Max();
        var opponent = HasWon
            ? OneOf(world.Resources.LoadAll<CombatCharacterInstanceTemplateScriptable>(Opponents))
            : world.Resources.Load<CombatCharacterInstanceTemplateScriptable>(WeakestOpponent);
        var opponents = HasWon ? FillUp([], level, stars)
            : opponent.AlienLoadoutTemplates.ConvertAll(alien => alienFactory.Create(alien.AlienBase, alien.ArchetypeId, alien.StarTier, alien.Level));
        pendingEncounterManager.SetPendingEncounter(new MutableEncounterInstance
        {
            EncounterSource = new EncounterSourceAdHoc(sceneDatabase.Battle, sceneDatabase.Battle),
            LeftTeam = new(level, heroes, FillUp(aliens, level, stars)),
            RightTeam = new(level, [opponentFactory.Create(0, opponent)], opponents),
            EncounterEnvironment = OneOf(database.AllEnvironmentBaseList.Values.ToList()),
            DialogInformation = new(heroes.FirstOrDefault()?.CharacterRecipe.Representation.CharacterBase, opponent.CharacterBase!),
            FixedRewards = new FixedRewards { CurrencyRewards = [new(CurrencyType.BasicCurrency, gameConstants.EconomyScriptable.GetBasicCurrencyGainForBattle(level))] },
        });
    }

    /// <summary>Fills the team's free places with random aliens as guests.</summary>
    List<AlienInstanceRecipe> FillUp(List<AlienInstanceRecipe> team, int level, int stars)
    {
        var others = database.AllAlienBaseList.Values.Where(alien => !team.Exists(member => member.Representation.AlienBase == alien)).ToList();
        while (team.Count < TeamSize)
        {
            var alien = OneOf(others);
            others.Remove(alien);
            team.Add(alienFactory.Create(alien, "0", stars, level));
        }
        return team;
    }

    T OneOf<T>(IReadOnlyList<T> all) => all[world.Random.Range(0, all.Count)];
}
