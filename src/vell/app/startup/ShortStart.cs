using System.Collections;

namespace Vell.App;

/// <summary>Leads from the first picture straight into a battle.</summary>
public sealed class ShortStart : Component
{
    /// <summary>One of each texture that every battle begins with.</summary>
    static readonly string[] battlePictures =
        ["kit/frames/panel", "kit/tiles/cell", "kit/icons/currency_basic", "kit/frames/shutter_top", "kit/frames/shutter_bottom"];

    [Inject] readonly AsyncLoadManager sceneLoader = null!;
    [Inject] readonly LoadingPanel loadingPanel = null!;

    protected override void Start() => StartRoutine(Run());

    IEnumerator Run()
    {
        foreach (var picture in battlePictures) World.Renderers.Prepare(World.Resources.Load<Sprite>(picture).Texture);
        using var lens = loadingPanel.CreateLens(forceFadeIn: true);
        while (!loadingPanel.IsDisplayingLoadScreen) yield return null;
        yield return sceneLoader.TryLoadSceneAdditiveAsync(SystemIgnitionScene.Name);
        yield return sceneLoader.TryLoadSceneAdditiveAsync(BootstrapScene.Name);
        World.Scenes.Find(BootstrapScene.Name)!.Container.Resolve<SparringBattles>().Begin();
        yield return sceneLoader.TryLoadSceneAdditiveAsync(BattleScene.Name, makeActive: true);
    }
}
