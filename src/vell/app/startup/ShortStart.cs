/*
 * Loads the bootstrap scenes and then the destination behind the loading panel, and starts over
 * when a step fails or a scene is lost. Run starts LoadAll as a routine of its own and judges it
 * by how it ended. On failure StartAgain shows the trouble message until a tap, unloads the other
 * scenes and calls Run again, so the two repeat until a start succeeds. Both hold a lens on the
 * loading panel for as long as they run.
 */
using System.Collections;
using Vell.Framework.Localization;

namespace Vell.App;

/// <summary>Leads from the first picture to the destination, usually a battle. When that fails the player hears of it and can try again.</summary>
public sealed class ShortStart : Component
{
    /// <summary>One of each texture that every battle begins with.</summary>
    static readonly string[] battlePictures =
        ["kit/frames/panel", "kit/tiles/cell", "kit/icons/currency_basic", "kit/frames/shutter_top", "kit/frames/shutter_bottom"];

    [Inject] readonly AsyncLoadManager sceneLoader = null!;
    [Inject] readonly LoadingPanel loadingPanel = null!;
    [Inject] readonly LocalizationLanguageProvider languageProvider = null!;
    [Inject] readonly Destination destination = null!;

    protected override void Start()
    {
        sceneLoader.OnSceneLost += () => StartRoutine(StartAgain());
        StartRoutine(Run());
    }

    IEnumerator Run()
    {
        using var lens = loadingPanel.CreateLens(forceFadeIn: true);
        // Runs as a separate routine so that an exception in LoadAll ends only that routine. It
        // then stops running without being done, which leads to StartAgain below.
        var loading = StartRoutine(LoadAll());
        while (loading.IsRunning) yield return null;
        if (!loading.IsDone) yield return StartAgain();
    }

    IEnumerator LoadAll()
    {
        var progress = new LoadingInformation { MaxLoadPercentageDisplay = 1 };
        progress.LoadingMessage.UpdateValue(Text("loading_relic"));
        loadingPanel.SetLoadingInformation(progress);
        using var information = loadingPanel.ShowLoadingInformation();
        foreach (var picture in battlePictures) World.Renderers.Prepare(World.Resources.Load<Sprite>(picture).Texture);
        while (!loadingPanel.IsDisplayingLoadScreen) yield return null;
        yield return Load(SystemIgnitionScene.Name);
        progress.LoadingPercentage.UpdateValue(.25f);
        yield return Load(BootstrapScene.Name);
        progress.LoadingPercentage.UpdateValue(.64f);
        // SparringBattles comes from the bootstrap scene's container, so that scene has to be
        // loaded first.
        World.Scenes.Find(BootstrapScene.Name)!.Container.Resolve<SparringBattles>().Begin();
        // The battle begins as soon as it is there.
        while (!loadingPanel.IsDisplayingInformation) yield return null;
        yield return Load(destination.SceneName, makeActive: true);
        progress.LoadingPercentage.UpdateValue(1);
    }

    IEnumerator Load(string scene, bool makeActive = false)
    {
        yield return sceneLoader.TryLoadSceneAdditiveAsync(scene, makeActive: makeActive);
        // The load itself isn't relied on to throw; a scene that can't be found afterwards counts
        // as a failure, and the exception ends LoadAll.
        if (World.Scenes.Find(scene) == null) throw new InvalidOperationException($"The game can't start without '{scene}'");
    }

    IEnumerator StartAgain()
    {
        using var lens = loadingPanel.CreateLens(forceFadeIn: true);
        yield return ShowTrouble();
        // Counts down so that removing an entry doesn't shift those still to be visited. This
        // component's own scene stays, because this routine runs in it.
        for (int i = World.Scenes.Loaded.Count - 1; i >= 0; i--)
            if (World.Scenes.Loaded[i] != Object.Scene) World.Scenes.Unload(World.Scenes.Loaded[i]);
        yield return Run();
    }

    /// <summary>Until the player taps.</summary>
    IEnumerator ShowTrouble()
    {
        var trouble = new LoadingInformation();
        trouble.LoadingMessage.UpdateValue($"{Text("err_1")}\n{Text("panel_battleresult_instruction_tap_to_finish")}");
        loadingPanel.SetLoadingInformation(trouble);
        using (loadingPanel.ShowLoadingInformation())
            while (!World.Input.Touches.Exists(static touch => touch.Phase == TouchPhase.Began)) yield return null;
        loadingPanel.RemoveLoadingInformation();
    }

    string Text(string key) => StartTexts.Read(World, languageProvider).Descendants(key).First().Value;
}
