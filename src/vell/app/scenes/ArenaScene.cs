using Vell.Game.WorldMap;
using Vell.Arena;

namespace Vell.App;

/// <summary>A match by the rules of the arena, in bouts and rounds.</summary>
public static class ArenaScene
{
    public const string Name = CombatEncounterOverride.MatchScene;

    public static SceneDefinition Definition { get; } = new(Name, Build) { Parent = BootstrapScene.Name };

    /// <summary>Leads to such a match: <c>./play --scene arena</c>.</summary>
    public static SceneDefinition Entrance { get; } = new("arena", static scene =>
        scene.Create("Encounter").Add<CombatEncounterOverride>(match =>
        {
            match.encounterScripting = scene.World.Resources.Load<EncounterScriptingScriptable>("ScriptableObjects/Arena/Encounters/SecondWind");
            match.opponent = scene.World.Resources.Load<CombatCharacterInstanceTemplateScriptable>("ScriptableObjects/Opponents/BattleModeZone0208");
            match.environmentScriptable = scene.World.Resources.Load<EnvironmentScriptable>("ScriptableObjects/Arena/Environments/CopperCanyon");
        }))
    {
        Parent = BootstrapScene.Name,
    };

    static void Build(Scene scene)
    {
        scene.Create("Installer").Add<ArenaGameInstaller>();
        FightScenery.AddTo(scene, ArenaTemplates.Stage);
        scene.Create("Place").Add<ArenaPlace>();
        var debug = Copier.Copy(scene.World.Resources.Load<SceneObject>("Prefabs/UI/DebugButton"));
        // Where it usually is, the attacks are counted.
        ((UIRect)debug.Transform.Find("Debug")!).AnchoredPosition += new Vector2(372, 0);
        scene.Add(debug);
        var director = scene.Create("Director");
        director.Add<CombatDirector>();
        director.Add<MatchExit>();
    }
}
