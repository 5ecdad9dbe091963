using Vell.Game.Battle;
using Vell.Game.BattleUi;

namespace Vell.App;

/// <summary>The battle: the stage above, the board below, each with a camera of its own.</summary>
public static class BattleScene
{
    public const string Name = "SceneBattle";

    public static SceneDefinition Definition { get; } = new(Name, Build) { Parent = BootstrapScene.Name };

    static void Build(Scene scene)
    {
        scene.Create("Installer").Add<VellCombatGameInstaller>();
        scene.Add(Copier.Copy(scene.World.Resources.Load<SceneObject>("Prefabs/CombatSystem/BattleLine")));
        var (cameras, sparkCamera) = FightScenery.AddTo(scene, StageTemplates.Path);
        cameras.Add<SparkGoals>(goals => goals.sparkCamera = sparkCamera);
        cameras.Add<FinaleSpeedLines>();
        scene.Add(Copier.Copy(scene.World.Resources.Load<SceneObject>("Prefabs/UI/DebugButton")));
        // In spite of its name, CombatTestScene runs every battle.
        var driver = scene.Create("Driver");
        driver.Add<CombatTestScene>();
        driver.Add<DialogueTiming>();
    }
}
