namespace Vell.Engine;

/// <summary>
/// A running game: its scenes, clocks, coroutines and log. Several worlds can run in one process, each on its own thread;
/// <see cref="Current"/> returns the world of the calling thread. <see cref="Frame"/> shows the order of events within a frame.
/// </summary>
public sealed partial class World : IDisposable
{
    [ThreadStatic] static World? current;

    readonly CallbackList frameCallbacks = new(static c => c.CallFrame(), static c => c.FrameSlot, static (c, slot) => c.FrameSlot = slot);
    readonly CallbackList animateCallbacks = new(static c => c.CallAnimate(), static c => c.AnimateSlot, static (c, slot) => c.AnimateSlot = slot);
    readonly CallbackList lateCallbacks = new(static c => c.CallLate(), static c => c.LateSlot, static (c, slot) => c.LateSlot = slot);
    readonly CallbackList fixedStepCallbacks = new(static c => c.CallFixed(), static c => c.FixedSlot, static (c, slot) => c.FixedSlot = slot);
    readonly List<Component> componentsToStart = [];
    readonly List<Component> pauseAndQuitListeners = [];
    readonly List<EngineObject> objectsToDestroy = [];
    readonly List<UIRect> movedRects = [];
    readonly MultiTouchFilter multiTouchFilter = new();
    readonly MainThreadContext mainThread = new();
    readonly BackgroundWork backgroundWork = new();
    bool needsMemoryCleanup;

    /// <summary>The thread that runs the frames.</summary>
    int threadId;

    public World(TimeProvider? clock = null, int? seed = null)
    {
        Time = new(clock ?? TimeProvider.System);
        Random = new(seed);
        Routines = new(this);
        Scenes = new(this);
        Sound.OnClipFailed += (clip, error) => Log.Exception(error, clip);
        MakeCurrent();
    }

    /// <summary>The world of the calling thread. Throws if there is none.</summary>
    public static World Current => current ?? throw new InvalidOperationException("No world runs on this thread. Other threads have to pass such code to World.Post");
    public static bool HasCurrent => current != null;

    public WorldTime Time { get; }
    public Log Log { get; } = new();
    public RandomSource Random { get; }
    public SceneManager Scenes { get; }
    public Sound Sound { get; } = new();

    /// <summary>The services that all scenes share. Bind them before the first scene is loaded.</summary>
    public Container Container => Scenes.SharedScene.Container;

    public InputState Input { get; private set; } = new();

    /// <summary>The screen of the current frame, in physical pixels. The game sets it before each frame.</summary>
    public ScreenInfo Screen { get; set; } = new(DesktopHost.DefaultWidth, DesktopHost.DefaultHeight);
    public RenderList Renderers { get; } = new();

    /// <summary>The rectangles in space that rays and touches can hit.</summary>
    public AreaList Areas { get; } = new();
    internal List<EventSystem> EventSystems { get; } = [];
    public LayoutQueue Layouts { get; } = new();
    internal CanvasList Canvases { get; } = new();
    internal RoutineRunner Routines { get; }

    /// <summary>Raised after the late callbacks, just before the user interface is laid out.</summary>
    public event Action? OnLayout;

    /// <summary>Raised just before drawing. Changes made here are visible in the same frame.</summary>
    public event Action? OnBeforeRender;

    /// <summary>Raised after the cameras have drawn. Listeners can add their own render passes on top.</summary>
    public event Action<RenderFrame>? OnRender;

    /// <summary>Makes this the current world of the calling thread. Awaits on that thread then continue within the world's frames.</summary>
    public void MakeCurrent()
    {
        current = this;
        threadId = Environment.CurrentManagedThreadId;
        Log.Current = Log;
        SynchronizationContext.SetSynchronizationContext(mainThread);
    }

    /// <summary>Runs an action at the start of the next frame; callable from any thread.</summary>
    public void Post(Action action) => mainThread.Post(static state => ((Action)state!)(), action);

    /// <summary>
    /// Runs slow work, such as a request, on other threads. The returned task completes at the start of a frame. If the world has a
    /// <see cref="ManualClock"/>, the next frame waits for the work, so that every run has the same result.
    /// </summary>
    public Task<T> RunInBackground<T>(Func<Task<T>> work) => backgroundWork.Run(work);

    /// <summary>Waits until all background work has ended, or until the time is over.</summary>
    public void WaitForBackgroundWork(TimeSpan timeout) => backgroundWork.Wait(timeout);

    /// <summary>Runs one frame that lasts <paramref name="elapsed"/> real seconds. Draws nothing if <paramref name="renderFrame"/> is null.</summary>
    public void Frame(double elapsed, InputState? input = null, RenderFrame? renderFrame = null)
    {
        MakeCurrent();
        Input = input ?? Input;
        multiTouchFilter.RemoveExtraTouches(Input.Touches, AllowsMultiTouch);
        Time.BeginFrame(elapsed);
        backgroundWork.DeliverResults(blocks: Time.Clock is ManualClock);
        mainThread.Run(this);
        RunStarts();
        while (Time.TakeFixedStep())
        {
            fixedStepCallbacks.Run(this);
            physics?.Step(Time.FixedDelta);
            Routines.RunFixedStep();
            RunStarts();
        }
        frameCallbacks.Run(this);
        Routines.RunFrame();
        animateCallbacks.Run(this);
        RunStarts();
        lateCallbacks.Run(this);
        RunStarts();
        Canvases.Place();
        Notify(OnLayout, this, static (listener, _) => listener());
        NotifyMovedRects();
        Layouts.Run();
        NotifyMovedRects();
        Notify(OnBeforeRender, this, static (listener, _) => listener());
        if (renderFrame != null) Draw(renderFrame);
        Routines.RunEndOfFrame();
        RunDestroys();
        // Loads scenes after drawing, because loading takes long. Their components start in the next frame.
        Scenes.Advance();
        Sound.Update(elapsed);
    }

    /// <summary>
    /// Frees unused memory at the end of this frame. Call it behind a loading screen once everything is loaded, so that no garbage
    /// collection interrupts the game later.
    /// </summary>
    public void RequestMemoryCleanup() => needsMemoryCleanup = true;

    /// <summary>Suspends the world (true) or resumes it (false): pauses its sound and notifies the components.</summary>
    public void Pause(bool paused)
    {
        MakeCurrent();
        Sound.Paused = paused;
        foreach (var component in pauseAndQuitListeners.ToArray()) component.CallPaused(paused);
    }

    /// <summary>Notifies the components that the program ends, then unloads all scenes.</summary>
    public void Dispose()
    {
        if (isDisposed) return;
        isDisposed = true;
        MakeCurrent();
        foreach (var component in pauseAndQuitListeners.ToArray()) component.CallQuits();
        Scenes.UnloadEverything();
        Sound.Dispose();
        Scenes.SharedScene.End();
        Device.Dispose();
        current = null;
        SynchronizationContext.SetSynchronizationContext(null);
    }

    bool isDisposed;

    /// <summary>Logs an error if the calling thread isn't the world's own, because its changes could corrupt the world's lists.</summary>
    internal void CheckThread(Component component)
    {
        if (Environment.CurrentManagedThreadId != threadId) Log.Error($"{component.Description} was used on another thread. Pass such code to World.Post, or hand the world over with MakeCurrent", component);
    }

    internal void Register(Component component)
    {
        CheckThread(component);
        var kind = ComponentKind.Of(component);
        if (!component.IsStarted && !component.StartQueued)
        {
            if (kind.HasStart)
            {
                component.StartQueued = true;
                componentsToStart.Add(component);
            }
            else component.IsStarted = true;
        }
        if (kind.HasFrame) frameCallbacks.Add(component, kind.FrameOrder);
        if (kind.HasAnimate) animateCallbacks.Add(component, order: 0);
        if (kind.HasLate) lateCallbacks.Add(component, kind.LateOrder);
        if (kind.HasFixed) fixedStepCallbacks.Add(component, kind.FixedOrder);
        if (kind.HasApplication) pauseAndQuitListeners.Add(component);
    }

    internal void Unregister(Component component)
    {
        var kind = ComponentKind.Of(component);
        if (kind.HasFrame) frameCallbacks.Remove(component, kind.FrameOrder);
        if (kind.HasAnimate) animateCallbacks.Remove(component, order: 0);
        if (kind.HasLate) lateCallbacks.Remove(component, kind.LateOrder);
        if (kind.HasFixed) fixedStepCallbacks.Remove(component, kind.FixedOrder);
        if (kind.HasApplication) pauseAndQuitListeners.Remove(component);
    }

    internal void DestroyLater(EngineObject target) => objectsToDestroy.Add(target);
    internal void AddMovedRect(UIRect rect) => movedRects.Add(rect);

    void RunStarts()
    {
        // Start callbacks may add further components, which this loop starts as well.
        for (int i = 0; i < componentsToStart.Count; i++)
        {
            var component = componentsToStart[i];
            component.StartQueued = false;
            if (component.IsStarted || component.IsDestroyed || !component.IsActiveAndEnabled) continue;
            component.IsStarted = true;
            try
            {
                component.CallStart();
            }
            catch (Exception error)
            {
                Log.Exception(error, component);
            }
        }
        componentsToStart.Clear();
    }

    void RunDestroys()
    {
        for (int i = 0; i < objectsToDestroy.Count; i++)
        {
            if (objectsToDestroy[i] is SceneObject sceneObject) sceneObject.DestroyNow();
            else ((Component)objectsToDestroy[i]).DestroyNow();
        }
        objectsToDestroy.Clear();
    }

    void NotifyMovedRects()
    {
        for (int i = 0; i < movedRects.Count; i++) movedRects[i].NotifySizeChanged();
        movedRects.Clear();
    }

    void Draw(RenderFrame renderFrame)
    {
        renderFrame.Reset();
        (renderFrame.NeedsMemoryCleanup, needsMemoryCleanup) = (needsMemoryCleanup, false);
        // The rendered glyphs of earlier screens are part of the unused memory.
        if (renderFrame.NeedsMemoryCleanup) Typography.Atlas.Reset();
        Renderers.Draw(this, renderFrame);
        Notify(OnRender, renderFrame, static (listener, renderFrame) => listener(renderFrame));
    }

    /// <inheritdoc cref="Notify{TListener, T}(TListener, T, Action{TListener, T})"/>
    public void Notify<T>(IReadOnlyList<T> listeners, Action<T> call)
    {
        for (int i = 0; i < listeners.Count; i++)
        {
            try
            {
                call(listeners[i]);
            }
            catch (Exception error)
            {
                Log.Exception(error, listeners[i]);
            }
        }
    }

    /// <inheritdoc cref="Notify{TListener, T}(TListener, T, Action{TListener, T})"/>
    public void Notify(Action? listeners) => Notify(listeners, this, static (listener, _) => listener());

    /// <inheritdoc cref="Notify{TListener, T}(TListener, T, Action{TListener, T})"/>
    public void Notify<T>(Action<T>? listeners, T value) => Notify(listeners, value, static (listener, value) => listener(value));

    /// <summary>Calls each listener. An exception in one is logged and doesn't stop the others.</summary>
    public void Notify<TListener, T>(TListener? listeners, T value, Action<TListener, T> call) where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                call(listener, value);
            }
            catch (Exception error)
            {
                Log.Exception(error, listener.Target);
            }
        }
    }
}
