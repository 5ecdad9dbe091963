using System.Collections;
using System.Globalization;
using Kestra.Vantrel;
using Kestra.Vantrel.Tasks;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Core;

/// <param name="loadDuration">Seconds of real time.</param>
public readonly record struct SceneLoadedInfo(string sceneName, float loadDuration);

/// <summary>
/// Loads scenes, one at a time. A full change shows the loading screen, unloads the old scene, runs the loading tasks and activates the new
/// scene. If that can't be loaded, the old one is loaded again. An additive load leaves the other scenes unchanged. Despite their names, all
/// Try methods throw while another load is in progress.
/// </summary>
public class AsyncLoadManager : VantrelInitializableBehaviour
{
    /// <summary>An additive load in progress. Coroutines can wait for it. If it fails, they end with an error.</summary>
    public interface IAsyncLoadOperation : IWait
    {
        /// <summary>Whether the scene is activated once it is loaded.</summary>
        bool AllowLoadCompletion { get; set; }
        bool IsFinished { get; }
        float Progress { get; }
    }

    /// <summary>Lets coroutines wait until a scene change is over. If the change fails, they end with an error.</summary>
    public class FinishableYieldInstruction : IWait
    {
        bool isFinished, hasFailed;

        public bool KeepWaiting => hasFailed ? throw new InvalidOperationException("The awaited scene change has failed, see the error before this one") : !isFinished;

        public void Finish() => isFinished = true;
        internal void FailUnlessFinished() => hasFailed = !isFinished;
    }

    sealed class AsyncLoadWrapper(SceneLoad op) : IAsyncLoadOperation
    {
        public bool AllowLoadCompletion
        {
            get => op.AllowActivation;
            set => op.AllowActivation = value;
        }

        public bool IsFinished => op.IsDone;
        public float Progress => op.Progress;
        public bool KeepWaiting => op.IsDone && op.Scene == null ? throw new InvalidOperationException("The awaited scene could not be loaded, see the error before this one") : !op.IsDone;
    }

    /// <summary>The scene that is active from the moment the old one is unloaded until the new one is loaded.</summary>
    const string EmptySceneName = "Kestra.Vantrel.AsyncLoadManager.EmptyScene";

    [InjectOptional] readonly ILoadingScreen? loadingManager;
    [InjectOptional] readonly IAsyncLoadingTaskService? taskService;

    ILens? loadingHandle;
    SceneLoad? currentOp;

    /// <summary>Raised when a full change has finished.</summary>
    public event Action<SceneLoadedInfo>? OnSceneLoaded;

    /// <summary>Raised when a full change has failed and the previous scene couldn't be loaded again either. The player is left without a scene.</summary>
    public event Action? OnSceneLost;

    /// <summary>False while an asynchronous load is in progress.</summary>
    public bool CanBeginAsyncLoad
    {
        get
        {
            Initialize();
            return loadingHandle == null && currentOp == null;
        }
    }

    SceneManager Scenes => World.Scenes;

    /// <summary>Starts a full change to another scene.</summary>
    /// <param name="unloadAll">Whether all scenes are unloaded, or only the active one.</param>
    public FinishableYieldInstruction TryLoadSceneAsync(string scene, Action<Container>? extraBindings = null, bool unloadAll = false)
    {
        ThrowIfBusy();
        var change = new FinishableYieldInstruction();
        StartRoutine(UnloadThenLoad(scene, extraBindings, unloadAll, change));
        return change;
    }

    /// <summary>Loads a scene beside the others, without loading screen or tasks.</summary>
    public IAsyncLoadOperation TryLoadSceneAdditiveAsync(string scene, Action<Container>? extraBindings = null, bool makeActive = false)
    {
        ThrowIfBusy();
        Snitch.Log($"Loading scene '{scene}' additively and asynchronously");
        var op = Scenes.LoadAsync(scene, bind: extraBindings);
        StartRoutine(WaitForAdditive(op, scene, makeActive));
        return new AsyncLoadWrapper(op);
    }

    /// <summary>Loads a scene beside the others before this call returns.</summary>
    public void TryLoadSceneAdditive(string scene, Action<Container>? extraBindings = null)
    {
        ThrowIfBusy();
        Snitch.Log($"Loading scene '{scene}' additively");
        Scenes.Load(scene, extraBindings);
    }

    /// <summary>Loads the scene before this call returns. The unloaded scenes are gone in the next frame.</summary>
    public void TryLoadScene(string scene, Action<Container>? extraBindings = null, bool unloadAll = false)
    {
        ThrowIfBusy();
        StartRoutine(UnloadAllScenes(unloadAll));
        Snitch.Log($"Loading scene '{scene}'");
        Scenes.Load(scene, extraBindings);
    }

    protected override void InitializedThenEnabled()
    {
        // The coroutine that waited for the load was stopped when this component was deactivated.
        if (currentOp != null) StartRoutine(ForgetWhenDone(currentOp));
    }

    protected override void Deactivated() => LensUtilities.FlushLens(ref loadingHandle);

    void ThrowIfBusy()
    {
        if (!CanBeginAsyncLoad) throw new InvalidOperationException("Cannot begin async load while another is running!");
    }

    IEnumerator UnloadThenLoad(string scene, Action<Container>? extraBindings, bool unloadAll, FinishableYieldInstruction change)
    {
        float start = World.Time.RealSinceStart;
        try
        {
            // Throws for an unknown name, as long as the old scene is still loaded.
            Scenes.DefinitionOf(scene);
            loadingHandle ??= loadingManager?.CreateLens();
            while (loadingManager is { IsDisplayingLoadScreen: false }) yield return null;
            string? previousScene = Scenes.Active?.Name;
            yield return UnloadAllScenes(unloadAll);
            if (taskService != null) yield return taskService.ExecuteAsyncLoadingTasks();

            Snitch.Log($"Loading scene '{scene}' asynchronously");
            yield return LoadOrRestorePrevious(scene, extraBindings, previousScene);
            // The new scene runs its first frame behind the loading screen.
            yield return null;

            float duration = World.Time.RealSinceStart - start;
            LensUtilities.FlushLens(ref loadingHandle);
            Snitch.Log($"Finished loading scene '{scene}' asynchronously in {duration.ToString(CultureInfo.InvariantCulture)} seconds");
            OnSceneLoaded?.Invoke(new(scene, duration));
            currentOp = null;
            change.Finish();
        }
        finally
        {
            // A failed change must neither leave the loading screen visible nor block the next change. A load that is still running blocks it until it ends.
            if (currentOp is { IsDone: true }) currentOp = null;
            change.FailUnlessFinished();
            LensUtilities.FlushLens(ref loadingHandle);
        }
    }

    /// <summary>Loads a scene. If that fails, loads the previous one again and ends with an error.</summary>
    IEnumerator LoadOrRestorePrevious(string scene, Action<Container>? extraBindings, string? previousScene)
    {
        var load = currentOp = Scenes.LoadAsync(scene, bind: extraBindings);
        yield return load;
        if (load.Scene == null && previousScene != null && Scenes.IsRegistered(previousScene)) yield return currentOp = Scenes.LoadAsync(previousScene);
        if (currentOp.Scene is { } loadedScene) Scenes.SetActive(loadedScene);
        else OnSceneLost?.Invoke();
        GetSceneOrThrow(load, scene);
    }

    /// <summary>Unloads either all scenes or only the active one, and leaves an empty scene active.</summary>
    IEnumerator UnloadAllScenes(bool unloadAll)
    {
        var emptyScene = Scenes.Find(EmptySceneName) ?? Scenes.CreateEmpty(EmptySceneName);
        var activeScene = Scenes.Active;
        Scenes.SetActive(emptyScene);
        if (!unloadAll)
        {
            if (activeScene != null && activeScene != emptyScene) yield return Unload(activeScene);
            yield break;
        }
        // Doesn't wait for each scene in turn, which would take a frame each: all are unloaded at the end of this one.
        for (int i = Scenes.Loaded.Count - 1; i >= 0; i--)
            if (Scenes.Loaded[i] != emptyScene) Unload(Scenes.Loaded[i]);
    }

    EngineOperation Unload(Scene scene)
    {
        Snitch.Log($"Unloading scene '{scene.Name}'");
        return Scenes.UnloadAsync(scene);
    }

    IEnumerator WaitForAdditive(SceneLoad op, string scene, bool makeActive)
    {
        currentOp = op;
        yield return op;
        currentOp = null;
        var loadedScene = GetSceneOrThrow(op, scene);
        if (makeActive) Scenes.SetActive(loadedScene);
        Snitch.Log($"Finished loading scene '{scene}' additively and asynchronously");
    }

    IEnumerator ForgetWhenDone(SceneLoad op)
    {
        yield return op;
        if (currentOp == op) currentOp = null;
    }

    static Scene GetSceneOrThrow(SceneLoad op, string scene) => op.Scene is { IsLoaded: true } loadedScene
        ? loadedScene
        : throw new InvalidOperationException($"Failed to load scene '{scene}' asynchronously", op.Error);
}
