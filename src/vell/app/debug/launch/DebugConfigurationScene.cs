namespace Vell.App.Debug;

/// <summary>The menu that testers see once the game's services exist, before the game's first scene.</summary>
public static class DebugConfigurationScene
{
    public const string Name = "SceneDebugConfiguration";

    public static SceneDefinition Definition { get; } = new(Name, static scene =>
        scene.Add(Copier.Copy(scene.World.Resources.Load<SceneObject>(DebugLaunchTemplates.Configuration))))
    {
        Parent = BootstrapScene.Name,
    };
}
