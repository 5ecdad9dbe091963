namespace Vell.App;

/// <summary>Holds the services that a restart creates again.</summary>
public static class SystemIgnitionScene
{
    public const string Name = "SceneSystemIgnition";

    public static SceneDefinition Definition { get; } = new(Name, static scene =>
    {
        scene.Create("Installer").Add<VellSystemIgnitionInstaller>();
        PlayerInput.AddTo(scene);
    })
    { Parent = StartScene.Name };
}
