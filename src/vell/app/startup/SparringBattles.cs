using Vell.Game.WorldMap;

namespace Vell.App;

/// <summary>
/// One battle after the other between teams drawn by chance, for as long as nothing else says what is fought. Whoever hasn't won yet meets
/// the gentlest opponent of all.
/// </summary>
public sealed class SparringBattles(
    World world, PendingEncounterManager pendingEncounterManager, SceneDatabase sceneDatabase, VellScriptableDatabase database,
    StartingProfileScriptable startingProfile, AlienInstanceRecipe.FactoryFromBase alienFactory,
    CombatCharacterInstanceRecipe.FactoryFromPlayerGuestCharacter heroFactory,
    CombatCharacterInstanceRecipe.FactoryFromCombatTemplate opponentFactory)
{
    const int TeamSize = 3, Level = 8, Stars = 2;
    const string Opponents = "ScriptableObjects/Opponents", Gentlest = Opponents + "/MapTrainingModeZone0101";

    bool hasWon;

    public void Begin()
    {
        pendingEncounterManager.OnEncounterInstanceResolved += (_, result) =>
        {
            hasWon |= result.Outcome == EncounterOutcome.win;
            SetNext();
        };
        pendingEncounterManager.OnEncounterInstanceRejected += _ => SetNext();
        SetNext();
    }

    void SetNext()
    {
        var opponent = hasWon
            ? OneOf(world.Resources.LoadAll<CombatCharacterInstanceTemplateScriptable>(Opponents))
            : world.Resources.Load<CombatCharacterInstanceTemplateScriptable>(Gentlest);
        var environments = database.AllEnvironmentBaseList.Values.ToList();
        var hero = heroFactory.Create(startingProfile.Characters[0]);
        pendingEncounterManager.SetPendingEncounter(new MutableEncounterInstance
        {
            EncounterSource = new EncounterSourceAdHoc(sceneDatabase.Battle, sceneDatabase.Battle),
            LeftTeam = new(Level, [hero], hasWon ? DrawTeam([], Level, Stars) : DrawTeam(startingProfile.AlienLoadout, level: 1, stars: 1)),
            RightTeam = new(Level, [opponentFactory.Create(0, opponent)], hasWon ? DrawTeam([], Level, Stars) : opponent.AlienLoadoutTemplates.Select(Make)),
            EncounterEnvironment = OneOf(environments),
            DialogInformation = new(hero.CharacterRecipe.Representation.CharacterBase, opponent.CharacterBase!),
        });
    }

    /// <param name="members">Those who are in it anyway.</param>
    List<AlienInstanceRecipe> DrawTeam(IReadOnlyList<IAlienTemplate> members, int level, int stars)
    {
        var team = members.Select(Make).ToList();
        var others = database.AllAlienBaseList.Values.Where(alien => !members.Any(member => member.AlienBase == alien)).ToList();
        while (team.Count < TeamSize)
        {
            var alien = OneOf(others);
            others.Remove(alien);
            team.Add(alienFactory.Create(alien, "0", stars, level));
        }
        return team;
    }

    AlienInstanceRecipe Make(IAlienTemplate alien) => alienFactory.Create(alien.AlienBase, alien.ArchetypeId, alien.StarTier, alien.Level);

    T OneOf<T>(IReadOnlyList<T> all) => all[world.Random.Range(0, all.Count)];
}
