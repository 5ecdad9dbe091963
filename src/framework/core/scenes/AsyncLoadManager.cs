using System.Collections;
using System.Globalization;
using Kestra.Vantrel;
using Kestra.Vantrel.Tasks;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Core;

/// <param name="loadDuration">Seconds of real time.</param>
public readonly record struct SceneLoadedInfo(string sceneName, float loadDuration);

/// <summary>
/// Changes scenes, one at a time. A full change covers everything with the loading screen, runs the loading tasks between the old scene
/// and the new one and makes the new one active; when that can't be loaded, the old one comes back. An additive load leaves all else alone.
/// </summary>
public class AsyncLoadManager : VantrelInitializableBehaviour
{
    /// <summary>An additive load under way. Routines can wait for it; when it fails, they end with an error.</summary>
    public interface IAsyncLoadOperation : IWait
    {
        /// <summary>False keeps the scene from coming to life once it is loaded.</summary>
        bool AllowLoadCompletion { get; set; }
        bool IsFinished { get; }
        float Progress { get; }
    }

    /// <summary>For routines to wait until a change is over. One that waits for a change that failed ends with an error.</summary>
    public class FinishableYieldInstruction : IWait
    {
        bool isFinished, hasFailed;

        public bool KeepWaiting => hasFailed ? throw new InvalidOperationException("The awaited scene change failed") : !isFinished;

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
        public bool KeepWaiting => op.IsDone && op.Scene == null ? throw new InvalidOperationException("The awaited scene can't be loaded") : !op.IsDone;
    }

    const string EmptySceneName = "Kestra.Vantrel.AsyncLoadManager.EmptyScene";

    [VantrelInjectOptional] readonly ILoadingScreen? loadingManager;
    [VantrelInjectOptional] readonly IAsyncLoadingTaskService? taskService;

    ILens? loadingHandle;
    SceneLoad? currentOp;

    /// <summary>A full change is over.</summary>
    public event Action<SceneLoadedInfo>? OnSceneLoaded;

    /// <summary>A full change failed, and the scene before could not be loaded again either: the player has nothing left.</summary>
    public event Action? OnSceneLost;

    /// <summary>False while a load that takes several frames is under way: any other request would fail.</summary>
    public bool CanBeginAsyncLoad
    {
        get
        {
            Initialize();
            return loadingHandle == null && currentOp == null;
        }
    }

    SceneManager Scenes => World.Scenes;

    /// <summary>The full change.</summary>
    /// <param name="unloadAll">False: only the active scene makes way.</param>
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

    /// <summary>The same within this call.</summary>
    public void TryLoadSceneAdditive(string scene, Action<Container>? extraBindings = null)
    {
        ThrowIfBusy();
        Snitch.Log($"Loading scene '{scene}' additively");
        Scenes.Load(scene, extraBindings);
    }

    /// <summary>Loads the scene within this call; those that make way are gone in the next frame.</summary>
    public void TryLoadScene(string scene, Action<Container>? extraBindings = null, bool unloadAll = false)
    {
        ThrowIfBusy();
        StartRoutine(UnloadAllScenes(unloadAll));
        Snitch.Log($"Loading scene '{scene}'");
        Scenes.Load(scene, extraBindings);
    }

    protected override void InitializedThenEnabled()
    {
        // The routine that waited for the load ended when this was deactivated.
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
            if (!Scenes.IsRegistered(scene)) throw new ArgumentException($"There is no scene named '{scene}'");
            loadingHandle ??= loadingManager?.CreateLens();
            while (loadingManager is { IsDisplayingLoadScreen: false }) yield return null;
            string? before = Scenes.Active?.Name;
            yield return UnloadAllScenes(unloadAll);
            if (taskService != null) yield return taskService.ExecuteAsyncLoadingTasks();

            Snitch.Log($"Loading scene '{scene}' asynchronously");
            yield return LoadOrRestorePrevious(scene, extraBindings, before);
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
            // A change that failed must neither leave the loading screen up nor keep the next one from beginning.
            if (currentOp is { IsDone: true }) currentOp = null;
            change.FailUnlessFinished();
            LensUtilities.FlushLens(ref loadingHandle);
        }
    }

    /// <summary>Ends with an error if the scene can't be loaded, with the one before in its place.</summary>
    IEnumerator LoadOrRestorePrevious(string scene, Action<Container>? extraBindings, string? before)
    {
        var load = currentOp = Scenes.LoadAsync(scene, bind: extraBindings);
        yield return load;
        if (load.Scene == null && before != null && Scenes.IsRegistered(before)) yield return currentOp = Scenes.LoadAsync(before);
        if (currentOp.Scene is { } present) Scenes.SetActive(present);
        else OnSceneLost?.Invoke();
        GetSceneOrThrow(load, scene);
    }

    IEnumerator UnloadAllScenes(bool unloadAll)
    {
        var empty = Scenes.Find(EmptySceneName) ?? Scenes.CreateEmpty(EmptySceneName);
        var active = Scenes.Active;
        Scenes.SetActive(empty);
        if (!unloadAll)
        {
            if (active != null && active != empty) yield return Unload(active);
            yield break;
        }
        for (int i = Scenes.Loaded.Count - 1; i >= 0; i--)
            if (Scenes.Loaded[i] != empty) Unload(Scenes.Loaded[i]);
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
        var loaded = GetSceneOrThrow(op, scene);
        if (makeActive) Scenes.SetActive(loaded);
        Snitch.Log($"Finished loading scene '{scene}' additively and asynchronously");
    }

    IEnumerator ForgetWhenDone(SceneLoad op)
    {
        yield return op;
        if (currentOp == op) currentOp = null;
    }

    static Scene GetSceneOrThrow(SceneLoad op, string scene) => op.Scene is { IsLoaded: true } loaded
        ? loaded
        : throw new InvalidOperationException($"Failed to load scene '{scene}' asynchronously", op.Error);
}
