namespace Vell.App;

/// <summary>Loaded while the live content is fetched.</summary>
public static class LiveOpsScene
{
    public const string Name = "SceneLiveOps";

    public static SceneDefinition Definition { get; } = new(Name, static scene => scene.Create("Installer").Add<GRBLiveOpsInstaller>())
    {
        Parent = SystemIgnitionScene.Name,
    };
}
