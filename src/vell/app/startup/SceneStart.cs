using System.Collections;
using Kestra.Vantrel.OBBDownloader;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.App;

/// <summary>
/// Starts the game, and restarts it on request: all scenes but this one are unloaded and loaded again, with a new session.
/// Further requests are ignored until the restart is done.
/// </summary>
public sealed class SceneStart : Component
{
    [Inject] readonly AsyncLoadManager sceneLoader = null!;
    [Inject] readonly LoadingPanel loadingPanel = null!;
    [Inject] readonly LocalizationLanguageProvider languageProvider = null!;
    [Inject] readonly SignalBus signalBus = null!;

    [InjectOptional] readonly DebugLaunchConfig? debugConfig;

    Routine? restart;

    protected override void Start() => StartRoutine(Begin());

    IEnumerator Begin()
    {
        using var loadingLens = loadingPanel.CreateLens(forceFadeIn: true);
        Snitch.Log("Commencing OBB resolution process...");
        var content = new GooglePlayOBBDownloadService().EstablishOBB();
        yield return content.ToYieldInstruction();
        if (content.IsRejected())
        {
            Snitch.LogError($"OBB resolution process failed: {content.Error?.Message}");
            // The game can't run without its content, so the loading screen stays forever.
            yield return new WaitUntil(static () => false);
        }
        Snitch.Log("OBB resolution process complete");
        signalBus.Subscribe<RequestRestartGameSignal>(OnRequestGameRestart);
        yield return StartGameFlow();
    }

    void OnRequestGameRestart(RequestRestartGameSignal _)
    {
        if (restart is not { IsRunning: true }) restart = StartRoutine(UnloadScenesAndRestartGame());
    }

    IEnumerator UnloadScenesAndRestartGame()
    {
        Snitch.LogWarning("Restarting game...");
        // A tester's choice of another profile applies only to the first start.
        debugConfig?.SaveProfileOption = SaveProfileOption.UseExistingSave;
        using var loadingLens = loadingPanel.CreateLens(forceFadeIn: true);
        // Waits a frame, so that the code that requested the restart can finish, and then until no scene is loading.
        // A load can't be cancelled, and another one may follow it at once.
        do yield return null;
        while (!loadingPanel.IsDisplayingLoadScreen || !sceneLoader.CanBeginAsyncLoad);

        Snitch.Log("Unloading all game scenes...");
        for (int i = World.Scenes.Loaded.Count - 1; i >= 0; i--)
            if (World.Scenes.Loaded[i] != Object.Scene) Unload(World.Scenes.Loaded[i]);
        World.RequestMemoryCleanup();
        yield return null;
        yield return StartGameFlow();
    }

    void Unload(Scene scene)
    {
        Snitch.Log(scene.Name switch
        {
            BootstrapScene.Name => "Unloading bootstrap scene...",
            SystemIgnitionScene.Name => "Unloading system ignition scene...",
            _ => $"  Unloading scene: {scene.Name}...",
        });
        World.Scenes.Unload(scene);
    }

    IEnumerator StartGameFlow()
    {
        using var loadingLens = loadingPanel.CreateLens(forceFadeIn: true);
        while (!loadingPanel.IsDisplayingLoadScreen) yield return null;
        while (World.Scenes.Find(SystemIgnitionScene.Name) == null)
        {
            var load = sceneLoader.TryLoadSceneAdditiveAsync(SystemIgnitionScene.Name);
            while (!load.IsFinished || !sceneLoader.CanBeginAsyncLoad) yield return null;
            if (World.Scenes.Find(SystemIgnitionScene.Name) == null) yield return ShowError();
        }
    }

    /// <summary>Shows an error message until the player taps. The windows that usually report errors don't exist yet.</summary>
    IEnumerator ShowError()
    {
        var texts = StartTexts.Read(World, languageProvider);
        var errorInformation = new LoadingInformation();
        // err_1: "Something went wrong."
        errorInformation.LoadingMessage.UpdateValue($"{Text("err_1")}\n{Text("panel_battleresult_instruction_tap_to_finish")}");
        loadingPanel.SetLoadingInformation(errorInformation);
        using (loadingPanel.ShowLoadingInformation())
            while (!World.Input.Touches.Exists(static touch => touch.Phase == TouchPhase.Began)) yield return null;
        loadingPanel.RemoveLoadingInformation();

        string Text(string key) => texts.Descendants(key).First().Value;
    }
}
