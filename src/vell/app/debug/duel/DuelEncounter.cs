using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>An encounter in which both teams have every alien, at a medium level.</summary>
sealed class DuelEncounter(World world, AlienInstanceRecipe.FactoryFromBase recipes) : IFactory<IEncounterInstance>
{
    const int StarTier = 3, Level = 12;

    public IEncounterInstance Create() => new MutableEncounterInstance
    {
        EncounterSource = new EncounterSourceAdHoc(sceneToAdvanceTo: null, sceneToAbortTo: null),
        LeftTeam = CreateTeam(),
        RightTeam = CreateTeam(),
    };

    // Only the list of quick battles reads the difficulty.
    EncounterTeam CreateTeam() => new(difficulty: 0, characters: [], world.Resources.LoadAll<AlienBaseScriptable>("ScriptableObjects/BaseTork/Production")
        .Select(alien => recipes.Create(alien, archetypeId: "0", StarTier, Level)));
}
