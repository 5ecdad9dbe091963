using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>An encounter in which both teams have every alien, at a medium level.</summary>
sealed class DuelEncounter(World world, AlienInstanceRecipe.FactoryFromBase recipes) : IFactory<IEncounterInstance>
{
    const int StarTier = 3, Level = 12;

    public IEncounterInstance Create() => new MutableEncounterInstance
    {
        EncounterSource = new EncounterSourceAdHoc(null, null),
        LeftTeam = CreateTeam(),
        RightTeam = CreateTeam(),
    };

    EncounterTeam CreateTeam() => new(0, [], world.Resources.LoadAll<AlienBaseScriptable>("ScriptableObjects/BaseTork/Production")
        .Select(alien => recipes.Create(alien, "0", StarTier, Level)));
}
