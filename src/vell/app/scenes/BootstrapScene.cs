namespace Vell.App;

/// <summary>Holds the services that all game scenes share.</summary>
public static class BootstrapScene
{
    public const string Name = "SceneBootstrap";

    public static SceneDefinition Definition { get; } = new(Name, static scene => scene.Create("Installer").Add<VellBootstrapInstaller>())
    {
        Parent = SystemIgnitionScene.Name,
    };
}
