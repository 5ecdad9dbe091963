using Vell.Game.WorldMap;

namespace Vell.App;

/// <summary>One battle after the other between teams drawn by chance, for as long as nothing else says what is fought.</summary>
public sealed class SparringBattles(
    World world, PendingEncounterManager pendingEncounterManager, SceneDatabase sceneDatabase, VellScriptableDatabase database,
    StartingProfileScriptable startingProfile, AlienInstanceRecipe.FactoryFromBase alienFactory,
    CombatCharacterInstanceRecipe.FactoryFromPlayerGuestCharacter heroFactory,
    CombatCharacterInstanceRecipe.FactoryFromCombatTemplate opponentFactory)
{
    const int TeamSize = 3, Level = 8, Stars = 2;

    public void Begin()
    {
        pendingEncounterManager.OnEncounterInstanceResolved += (_, _) => SetNext();
        pendingEncounterManager.OnEncounterInstanceRejected += _ => SetNext();
        SetNext();
    }

    void SetNext()
    {
        var opponents = world.Resources.LoadAll<CombatCharacterInstanceTemplateScriptable>("ScriptableObjects/Opponents");
        var opponent = OneOf(opponents);
        var environments = database.AllEnvironmentBaseList.Values.ToList();
        var hero = heroFactory.Create(startingProfile.Characters[0]);
        pendingEncounterManager.SetPendingEncounter(new MutableEncounterInstance
        {
            EncounterSource = new EncounterSourceAdHoc(sceneDatabase.Battle, sceneDatabase.Battle),
            LeftTeam = new(Level, [hero], DrawAliens()),
            RightTeam = new(Level, [opponentFactory.Create(0, opponent)], DrawAliens()),
            EncounterEnvironment = OneOf(environments),
            DialogInformation = new(hero.CharacterRecipe.Representation.CharacterBase, opponent.CharacterBase!),
        });
    }

    List<AlienInstanceRecipe> DrawAliens()
    {
        var all = database.AllAlienBaseList.Values.ToList();
        var team = new List<AlienInstanceRecipe>();
        while (team.Count < TeamSize)
        {
            var alien = OneOf(all);
            all.Remove(alien);
            team.Add(alienFactory.Create(alien, "0", Stars, Level));
        }
        return team;
    }

    T OneOf<T>(IReadOnlyList<T> all) => all[world.Random.Range(0, all.Count)];
}
