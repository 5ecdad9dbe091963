using System.Collections;

namespace Vell.App;

/// <summary>Leads from the first picture straight into a battle.</summary>
public sealed class ShortStart : Component
{
    [Inject] readonly AsyncLoadManager sceneLoader = null!;
    [Inject] readonly LoadingPanel loadingPanel = null!;

    protected override void Start() => StartRoutine(Run());

    IEnumerator Run()
    {
        using var lens = loadingPanel.CreateLens(forceFadeIn: true);
        while (!loadingPanel.IsDisplayingLoadScreen) yield return null;
        yield return sceneLoader.TryLoadSceneAdditiveAsync(SystemIgnitionScene.Name);
        yield return sceneLoader.TryLoadSceneAdditiveAsync(BootstrapScene.Name);
        World.Scenes.Find(BootstrapScene.Name)!.Container.Resolve<SparringBattles>().Begin();
        yield return sceneLoader.TryLoadSceneAdditiveAsync(BattleScene.Name, makeActive: true);
    }
}
