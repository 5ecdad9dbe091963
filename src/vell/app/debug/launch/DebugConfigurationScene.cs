namespace Vell.App.Debug;

/// <summary>What testers may choose when the game's services stand, before its first scene.</summary>
public static class DebugConfigurationScene
{
    public const string Name = "SceneDebugConfiguration";

    public static SceneDefinition Definition { get; } = new(Name, static scene =>
        scene.Add(Copier.Copy(scene.World.Resources.Load<SceneObject>(DebugLaunchTemplates.Configuration))))
    {
        Parent = BootstrapScene.Name,
    };
}
