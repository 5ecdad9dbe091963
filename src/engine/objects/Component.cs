namespace Vell.Engine;

/// <summary>
/// A piece of behaviour on a scene object. Its callbacks, in order:
/// injected - <see cref="Created"/> - <see cref="Activated"/> - <see cref="Start"/> - <see cref="FixedFrame"/>, <see cref="Frame"/>,
/// <see cref="Animate"/>, <see cref="LateFrame"/> - <see cref="Deactivated"/> - <see cref="Destroyed"/>.
/// On an inactive object nothing is called before the first activation, yet its public methods may be used.
/// </summary>
public abstract class Component : EngineObject
{
    bool enabled = true;
    bool isCreated, hasEnded;
    internal bool IsStarted;
    internal bool StartQueued;

    /// <summary>Set while the scene's context is set up: the object is active, but the component's callbacks have to wait.</summary>
    internal bool IsAsleep;

    // Places in the world's callback lists; -1 is none.
    internal int FrameSlot = -1, AnimateSlot = -1, LateSlot = -1, FixedSlot = -1;

    /// <summary>The object that carries this component.</summary>
    public SceneObject Object { get; internal set; } = null!;
    public Transform Transform => Object.Transform;
    public string Name => Object.Name;

    /// <summary>The world whose frames call this component.</summary>
    public World World => Object.World;

    /// <summary>The component's own switch; it works only while its object is active as well.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            Refresh();
        }
    }

    public bool IsActiveAndEnabled { get; private set; }

    /// <summary>Called once, as soon as the object is active; injected members are filled.</summary>
    protected virtual void Created() { }

    /// <summary>Called each time the component becomes enabled and active, the first time before <see cref="Start"/>.</summary>
    protected virtual void Activated() { }

    /// <summary>Called once, just before the first frame or fixed step; never inside the call that made the component.</summary>
    protected virtual void Start() { }
    protected virtual void Frame() { }

    /// <summary>After frame callbacks and routines: animators, skeletons, timelines, particles.</summary>
    protected virtual void Animate() { }

    /// <summary>After all other frame callbacks, by <see cref="CallbackOrderAttribute.Late"/>.</summary>
    protected virtual void LateFrame() { }
    protected virtual void FixedFrame() { }

    /// <summary>Called each time the component stops being enabled and active.</summary>
    protected virtual void Deactivated() { }
    protected virtual void Destroyed() { }

    /// <summary>The program was put aside (true) or came back (false).</summary>
    protected virtual void ApplicationPaused(bool paused) { }
    protected virtual void ApplicationQuits() { }

    /// <summary>The size of this object's UI rectangle changed.</summary>
    protected virtual void RectChanged() { }
    protected virtual void ParentChanged() { }

    /// <summary>
    /// Components that can be in use before their first activation return true then, so that <see cref="Destroyed"/> reaches them.
    /// </summary>
    protected virtual bool IsInUse => false;

    /// <summary>Runs the routine's first step at once, on this component's object; see <see cref="Routine"/>.</summary>
    public Routine StartRoutine(System.Collections.IEnumerator steps)
    {
        var routine = new Routine(this, steps);
        World.Routines.Start(routine);
        return routine;
    }

    /// <summary>The same, with the handle stored before the first step, which may already finish and clear it.</summary>
    public void StartRoutine(ref Routine? handle, System.Collections.IEnumerator steps)
    {
        handle = new Routine(this, steps);
        World.Routines.Start(handle);
    }

    public void StopRoutine(Routine? routine) => routine?.Stop();

    /// <summary>Stops every routine that was started on this component.</summary>
    public void StopAllRoutines() => Object.StopRoutines(this);

    /// <summary>Removes this component alone, at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        IsDestroyed = true;
        World.DestroyLater(this);
    }

    /// <summary>Removes this component alone, now.</summary>
    public void DestroyNow()
    {
        IsDestroyed = true;
        Object.Remove(this);
    }

    public T? Get<T>() where T : class => Object.Get<T>();
    public T? GetInChildren<T>(bool includeInactive = false) where T : class => Object.GetInChildren<T>(includeInactive);
    public T? GetInParents<T>(bool includeInactive = false) where T : class => Object.GetInParents<T>(includeInactive);

    public override string ToString() => Object == null ? GetType().Name : $"{GetType().Name} on '{Object.Name}'";

    /// <summary>Brings the component in line with its own switch and its object's state.</summary>
    internal void Refresh()
    {
        if (IsAsleep) return;
        bool objectActive = Object is { IsActiveInHierarchy: true };
        if (objectActive && !isCreated && !IsDestroyed)
        {
            isCreated = true;
            Guard(static c => c.Created());
            objectActive = Object.IsActiveInHierarchy;
        }
        bool active = enabled && objectActive && !(IsDestroyed && !IsActiveAndEnabled);
        if (active == IsActiveAndEnabled) return;
        IsActiveAndEnabled = active;
        if (active)
        {
            World.Register(this);
            Guard(static c => c.Activated());
        }
        else
        {
            World.Unregister(this);
            Guard(static c => c.Deactivated());
        }
    }

    /// <summary>The last callbacks of a component that leaves its object.</summary>
    internal void End()
    {
        IsDestroyed = true;
        if (hasEnded) return;
        hasEnded = true;
        if (IsActiveAndEnabled)
        {
            IsActiveAndEnabled = false;
            World.Unregister(this);
            Guard(static c => c.Deactivated());
        }
        if (isCreated || IsInUse) Guard(static c => c.Destroyed());
    }

    internal void CallStart() => Start();
    internal void CallFrame() => Frame();
    internal void CallAnimate() => Animate();
    internal void CallLate() => LateFrame();
    internal void CallFixed() => FixedFrame();
    internal void CallPaused(bool paused) => Guard(paused ? static c => c.ApplicationPaused(true) : static c => c.ApplicationPaused(false));
    internal void CallQuits() => Guard(static c => c.ApplicationQuits());
    internal void CallRectChanged() => Guard(static c => c.RectChanged());
    internal void CallParentChanged() => Guard(static c => c.ParentChanged());

    void Guard(Action<Component> callback)
    {
        try
        {
            callback(this);
        }
        catch (Exception exception)
        {
            World.Log.Exception(exception, this);
        }
    }
}
