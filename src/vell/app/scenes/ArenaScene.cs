using Vell.Game.WorldMap;
using Vell.Arena;

namespace Vell.App;

/// <summary>A match by the rules of the arena, in bouts and rounds.</summary>
public static class ArenaScene
{
    public const string Name = CombatEncounterOverride.MatchScene;

    public static SceneDefinition Definition { get; } = new(Name, Build) { Parent = BootstrapScene.Name };

    const int PlanetCount = 4, OpponentsPerPlanet = 8;

    static readonly string[] specialRules = ["SecondWind", "TeaHouse", "GrandGong", "FirstLesson", "Bounty"];
    static readonly string[] environments = ["CopperCanyon", "MirrorLagoon", "EmberIsles", "FrostFair", "NightMarket", "GiantGarden", "TheVeil"];

    /// <summary>Opens a match against a random opponent, in a random environment and with a random special rule: <c>./play --scene arena</c>.</summary>
    public static SceneDefinition Entrance { get; } = new("arena", static scene =>
    {
        var (resources, random) = (scene.World.Resources, scene.World.Random);
        scene.Create("Encounter").Add<CombatEncounterOverride>(match =>
        {
            match.encounterScripting = resources.Load<EncounterScriptingScriptable>("ScriptableObjects/Arena/Encounters/" + OneOf(specialRules));
            match.opponent = resources.Load<CombatCharacterInstanceTemplateScriptable>(
                $"ScriptableObjects/Opponents/BattleModeZone{random.Range(0, PlanetCount) + 1:00}{random.Range(0, OpponentsPerPlanet) + 1:00}");
            match.environmentScriptable = resources.Load<EnvironmentScriptable>("ScriptableObjects/Arena/Environments/" + OneOf(environments));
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
        var debugButton = Copier.Copy(scene.World.Resources.Load<SceneObject>("Prefabs/UI/DebugButton"));
        // Moves the button aside: the arena's counter of attacks is where it usually is.
        ((UIRect)debugButton.Transform.Find("Debug")!).AnchoredPosition += new Vector2(372, 0);
        scene.Add(debugButton);
        var director = scene.Create("Director");
        director.Add<CombatDirector>();
        director.Add<MatchExit>();
    }
}
