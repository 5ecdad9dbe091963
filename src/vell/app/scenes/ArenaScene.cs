using Vell.Game.WorldMap;
using Vell.Arena;

namespace Vell.App;

/// <summary>A match by the rules of the arena, in bouts and rounds.</summary>
public static class ArenaScene
{
    public const string Name = CombatEncounterOverride.MatchScene;

    public static SceneDefinition Definition { get; } = new(Name, Build) { Parent = BootstrapScene.Name };

    const int Planets = 4, BoutsOfPlanet = 8;

    static readonly string[] specialRules = ["SecondWind", "TeaHouse", "GrandGong", "FirstLesson", "Bounty"];
    static readonly string[] places = ["CopperCanyon", "MirrorLagoon", "EmberIsles", "FrostFair", "NightMarket", "GiantGarden", "TheVeil"];

    /// <summary>Opens such a match against a random opponent, in a random place and with a random special rule: <c>./play --scene arena</c>.</summary>
    public static SceneDefinition Entrance { get; } = new("arena", static scene =>
    {
        var (resources, random) = (scene.World.Resources, scene.World.Random);
        scene.Create("Encounter").Add<CombatEncounterOverride>(match =>
        {
            match.encounterScripting = resources.Load<EncounterScriptingScriptable>("ScriptableObjects/Arena/Encounters/" + OneOf(specialRules));
            match.opponent = resources.Load<CombatCharacterInstanceTemplateScriptable>(
                $"ScriptableObjects/Opponents/BattleModeZone{random.Range(0, Planets) + 1:00}{random.Range(0, BoutsOfPlanet) + 1:00}");
            match.environmentScriptable = resources.Load<EnvironmentScriptable>("ScriptableObjects/Arena/Environments/" + OneOf(places));
        });

        string OneOf(string[] names) => names[random.Range(0, names.Length)];
    })
    {
        Parent = BootstrapScene.Name,
    };

    static void Build(Scene scene)
    {
        scene.Create("Installer").Add<ArenaGameInstaller>();
        FightScenery.AddTo(scene, ArenaTemplates.Stage);
        scene.Create("Place").Add<ArenaEnvironment>();
        var debug = Copier.Copy(scene.World.Resources.Load<SceneObject>("Prefabs/UI/DebugButton"));
        // The counter of attacks is where this button usually is.
        ((UIRect)debug.Transform.Find("Debug")!).AnchoredPosition += new Vector2(372, 0);
        scene.Add(debug);
        var director = scene.Create("Director");
        director.Add<CombatDirector>();
        director.Add<MatchExit>();
    }
}
