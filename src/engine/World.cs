namespace Vell.Engine;

/// <summary>
/// One running game: its scenes, clocks, routines and log. Several live in one process, each on a thread of its own; who asks for the
/// <see cref="Current"/> one gets that of the calling thread. The order of a frame stands in <see cref="Frame"/>.
/// </summary>
public sealed partial class World : IDisposable
{
    [ThreadStatic] static World? current;

    readonly CallbackList frames = new(static c => c.CallFrame(), static c => c.FrameSlot, static (c, slot) => c.FrameSlot = slot);
    readonly CallbackList animations = new(static c => c.CallAnimate(), static c => c.AnimateSlot, static (c, slot) => c.AnimateSlot = slot);
    readonly CallbackList lates = new(static c => c.CallLate(), static c => c.LateSlot, static (c, slot) => c.LateSlot = slot);
    readonly CallbackList fixeds = new(static c => c.CallFixed(), static c => c.FixedSlot, static (c, slot) => c.FixedSlot = slot);
    readonly List<Component> starting = [];
    readonly List<Component> applicationListeners = [];
    readonly List<EngineObject> doomed = [];
    readonly List<UIRect> movedRects = [];
    readonly MultiTouchFilter multiTouchFilter = new();
    readonly MainThread mainThread = new();
    readonly BackgroundWork backgroundWork = new();
    bool needsMemoryCleanup;

    public World(TimeProvider? clock = null, int? seed = null)
    {
        Time = new(clock ?? TimeProvider.System);
        Random = new(seed);
        Routines = new(this);
        Scenes = new(this);
        Sound.OnClipFailed += (clip, error) => Log.Exception(error, clip);
        MakeCurrent();
    }

    /// <summary>The world of this thread.</summary>
    public static World Current => current ?? throw new InvalidOperationException("No world runs on this thread");
    public static bool HasCurrent => current != null;

    public WorldTime Time { get; }
    public Log Log { get; } = new();
    public RandomSource Random { get; }
    public SceneManager Scenes { get; }
    public Sound Sound { get; } = new();

    /// <summary>The services that all scenes share. Bind here before the first scene is loaded.</summary>
    public Container Container => Scenes.Project.Container;

    public InputState Input { get; private set; } = new();

    /// <summary>The screen of the current frame, in real pixels.</summary>
    public ScreenInfo Screen { get; set; } = new(562, 1101);
    public RenderList Renderers { get; } = new();
    public AreaList Areas { get; } = new();
    internal List<EventSystem> EventSystems { get; } = [];
    public LayoutQueue Layouts { get; } = new();
    internal CanvasList Canvases { get; } = new();
    internal RoutineRunner Routines { get; }

    /// <summary>After the late callbacks: layout of the user interface.</summary>
    public event Action? OnLayout;

    /// <summary>Just before drawing; changes made here are seen in this frame.</summary>
    public event Action? OnBeforeRender;

    /// <summary>Adds passes of its own, over what the cameras drew.</summary>
    public event Action<RenderFrame>? OnRender;

    /// <summary>Makes this the world of the calling thread, and awaits return into its frames.</summary>
    public void MakeCurrent()
    {
        current = this;
        Log.Current = Log;
        SynchronizationContext.SetSynchronizationContext(mainThread);
    }

    /// <summary>Runs an action at the start of the next frame; callable from any thread.</summary>
    public void Post(Action action) => mainThread.Post(static state => ((Action)state!)(), action);

    /// <summary>
    /// Runs on other threads what takes long, such as a request; the task ends at the start of a frame. A world whose clock moves with its
    /// frames waits for it before the next one, so that it goes the same way each time.
    /// </summary>
    public Task<T> RunInBackground<T>(Func<Task<T>> work) => backgroundWork.Run(work);

    /// <summary>One frame of the given length in real seconds. Without <paramref name="render"/> nothing is drawn.</summary>
    public void Frame(double elapsed, InputState? input = null, RenderFrame? render = null)
    {
        MakeCurrent();
        Input = input ?? Input;
        multiTouchFilter.Remove(Input.Touches, AllowsMultiTouch);
        Time.BeginFrame(elapsed);
        backgroundWork.DeliverResults(waits: Time.Clock is ManualClock);
        mainThread.Run(this);
        RunStarts();
        while (Time.TakeFixedStep())
        {
            fixeds.Run(this);
            physics?.Step(Time.FixedDelta);
            Routines.RunFixedStep();
            RunStarts();
        }
        frames.Run(this);
        Routines.RunFrame();
        animations.Run(this);
        RunStarts();
        lates.Run(this);
        RunStarts();
        Canvases.Place();
        Notify(OnLayout, this, static (listener, _) => listener());
        NotifyMovedRects();
        Layouts.Run();
        NotifyMovedRects();
        Notify(OnBeforeRender, this, static (listener, _) => listener());
        if (render != null) Draw(render);
        Routines.RunEndOfFrame();
        RunDestroys();
        // After drawing, because loading takes long. What it brings starts in the next frame.
        Scenes.Advance();
        Sound.Update(elapsed);
    }

    /// <summary>
    /// Call behind a loading screen, once everything is there: memory is cleared up after this frame instead of in the middle of what follows.
    /// </summary>
    public void RequestMemoryCleanup() => needsMemoryCleanup = true;

    /// <summary>The program is put aside or comes back.</summary>
    public void Pause(bool paused)
    {
        MakeCurrent();
        Sound.Paused = paused;
        foreach (var component in applicationListeners.ToArray()) component.CallPaused(paused);
    }

    /// <summary>Tells everyone that the program ends, then unloads all scenes.</summary>
    public void Dispose()
    {
        if (isDisposed) return;
        isDisposed = true;
        MakeCurrent();
        foreach (var component in applicationListeners.ToArray()) component.CallQuits();
        Scenes.UnloadEverything();
        Sound.Dispose();
        Scenes.Project.End();
        Device.Dispose();
        current = null;
        SynchronizationContext.SetSynchronizationContext(null);
    }

    bool isDisposed;

    internal void Register(Component component)
    {
        var kind = ComponentKind.Of(component);
        if (!component.IsStarted && !component.StartQueued)
        {
            if (kind.HasStart)
            {
                component.StartQueued = true;
                starting.Add(component);
            }
            else component.IsStarted = true;
        }
        if (kind.HasFrame) frames.Add(component, kind.FrameOrder);
        if (kind.HasAnimate) animations.Add(component, 0);
        if (kind.HasLate) lates.Add(component, kind.LateOrder);
        if (kind.HasFixed) fixeds.Add(component, kind.FixedOrder);
        if (kind.HasApplication) applicationListeners.Add(component);
    }

    internal void Unregister(Component component)
    {
        var kind = ComponentKind.Of(component);
        if (kind.HasFrame) frames.Remove(component, kind.FrameOrder);
        if (kind.HasAnimate) animations.Remove(component, 0);
        if (kind.HasLate) lates.Remove(component, kind.LateOrder);
        if (kind.HasFixed) fixeds.Remove(component, kind.FixedOrder);
        if (kind.HasApplication) applicationListeners.Remove(component);
    }

    internal void DestroyLater(EngineObject thing) => doomed.Add(thing);
    internal void RectMoved(UIRect rect) => movedRects.Add(rect);

    void RunStarts()
    {
        // Starts may bring further components; they start in the same run.
        for (int i = 0; i < starting.Count; i++)
        {
            var component = starting[i];
            component.StartQueued = false;
            if (component.IsStarted || component.IsDestroyed || !component.IsActiveAndEnabled) continue;
            component.IsStarted = true;
            try
            {
                component.CallStart();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
        starting.Clear();
    }

    void RunDestroys()
    {
        for (int i = 0; i < doomed.Count; i++)
        {
            if (doomed[i] is SceneObject sceneObject) sceneObject.DestroyNow();
            else ((Component)doomed[i]).DestroyNow();
        }
        doomed.Clear();
    }

    void NotifyMovedRects()
    {
        for (int i = 0; i < movedRects.Count; i++) movedRects[i].NotifySizeChanged();
        movedRects.Clear();
    }

    void Draw(RenderFrame render)
    {
        render.Reset();
        (render.NeedsMemoryCleanup, needsMemoryCleanup) = (needsMemoryCleanup, false);
        if (render.NeedsMemoryCleanup) Typography.Atlas.Reset();
        Renderers.Draw(this, render);
        Notify(OnRender, render, static (listener, render) => listener(render));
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
            catch (Exception exception)
            {
                Log.Exception(exception, listeners[i]);
            }
        }
    }

    /// <inheritdoc cref="Notify{TListener, T}(TListener, T, Action{TListener, T})"/>
    public void Notify(Action? listeners) => Notify(listeners, this, static (listener, _) => listener());

    /// <inheritdoc cref="Notify{TListener, T}(TListener, T, Action{TListener, T})"/>
    public void Notify<T>(Action<T>? listeners, T value) => Notify(listeners, value, static (listener, value) => listener(value));

    /// <summary>A listener that fails does not keep the others from being told.</summary>
    public void Notify<TListener, T>(TListener? listeners, T value, Action<TListener, T> call) where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                call(listener, value);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, listener.Target);
            }
        }
    }
}
