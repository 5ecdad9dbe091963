using Vell.Game.Menu;

namespace Vell.App;

/// <summary>The first scene, which holds the loading screen. It stays loaded for the whole run.</summary>
public static class StartScene
{
    public const string Name = "SceneStart";

    public static SceneDefinition Definition { get; } = new(Name, static scene =>
    {
        var loading = Copier.Copy(scene.World.Resources.Load<SceneObject>(LoadingPanelTemplate.Path));
        scene.Add(loading);
        scene.Create("Installer").Add<VellStartSceneInstaller>(installer => installer.loadingPanel = loading.Get<LoadingPanel>()!);
        scene.Create("Start").Add<SceneStart>();
    });
}
