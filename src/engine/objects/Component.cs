namespace Vell.Engine;

/// <summary>
/// A piece of behaviour that is attached to a scene object. After its dependencies have been injected, the callbacks run in this order:
/// <see cref="Created"/>, <see cref="Activated"/>, <see cref="Start"/>, then in every frame <see cref="FixedFrame"/> (once
/// for each fixed step), <see cref="Frame"/>, <see cref="Animate"/> and <see cref="LateFrame"/>, and finally <see cref="Deactivated"/> and
/// <see cref="Destroyed"/>.
/// On an inactive object nothing is called before the first activation, but its public methods can be used.
/// </summary>
public abstract class Component : EngineObject
{
    SceneObject? sceneObject;
    bool enabled = true;
    bool isCreated, hasRunLastCallbacks;
    internal bool IsStarted;
    internal bool StartQueued;

    /// <summary>
    /// Whether the callbacks have to wait because the scene's context is still being set up. The object is already active meanwhile.
    /// </summary>
    internal bool AreCallbacksDeferred;

    // Indices into the world's callback lists; -1 if the component isn't in the list.
    internal int FrameSlot = -1, AnimateSlot = -1, LateSlot = -1, FixedSlot = -1;

    /// <summary>The scene object that this component is attached to. Throws in constructors, which run before that.</summary>
    public SceneObject Object { get => sceneObject ?? ThrowNotAttached(); internal set => sceneObject = value; }
    internal bool IsAttached => sceneObject != null;

    /// <summary>Names the component in errors about members that aren't set yet. An overridden <see cref="ToString"/> may need these members.</summary>
    internal string Description => sceneObject == null ? GetType().Name : $"{GetType().Name} on '{sceneObject.Name}'";

    public Transform Transform => Object.Transform;
    public string Name => Object.Name;

    /// <summary>The world whose frames call this component.</summary>
    public World World => Object.World;

    /// <summary>Whether the component itself is enabled. It only runs while its object is active, too.</summary>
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

    /// <summary>Called once, as soon as the object is active. Injected members are set by then.</summary>
    protected virtual void Created() { }

    /// <summary>Called each time the component becomes enabled and active, the first time before <see cref="Start"/>.</summary>
    protected virtual void Activated() { }

    /// <summary>Called once, just before the first frame or fixed step; never inside the call that made the component.</summary>
    protected virtual void Start() { }
    protected virtual void Frame() { }

    /// <summary>Called after the frame callbacks and coroutines. Used by animators, skeletons, timelines and particles.</summary>
    protected virtual void Animate() { }

    /// <summary>Called after all other frame callbacks, in the order of <see cref="CallbackOrderAttribute.Late"/>.</summary>
    protected virtual void LateFrame() { }
    protected virtual void FixedFrame() { }

    /// <summary>Called each time the component stops being enabled and active.</summary>
    protected virtual void Deactivated() { }
    protected virtual void Destroyed() { }

    /// <summary>Called when the program is suspended (true) or resumed (false).</summary>
    protected virtual void ApplicationPaused(bool paused) { }
    protected virtual void ApplicationQuits() { }

    /// <summary>Called when the size of this object's UI rectangle has changed.</summary>
    protected virtual void RectChanged() { }
    protected virtual void ParentChanged() { }

    /// <summary>
    /// Whether the component is in use although it has never been activated. Return true in that case, or <see cref="Destroyed"/> isn't
    /// called for it.
    /// </summary>
    protected virtual bool IsInUse => false;

    /// <summary>Starts a coroutine on this component's object. Its first step runs at once; see <see cref="Routine"/>.</summary>
    public Routine StartRoutine(System.Collections.IEnumerator steps)
    {
        var routine = new Routine(this, steps);
        World.Routines.Start(routine);
        return routine;
    }

    /// <summary>
    /// Starts a coroutine and stores its handle before the first step runs, because that step may already finish and clear the handle.
    /// </summary>
    public void StartRoutine(ref Routine? handle, System.Collections.IEnumerator steps)
    {
        handle = new Routine(this, steps);
        World.Routines.Start(handle);
    }

    public void StopRoutine(Routine? routine) => routine?.Stop();

    /// <summary>Stops every coroutine that was started on this component.</summary>
    public void StopAllRoutines() => Object.StopRoutines(this);

    /// <summary>Removes only this component, not its object, at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        IsDestroyed = true;
        World.DestroyLater(this);
    }

    /// <summary>Removes only this component, not its object, immediately.</summary>
    public void DestroyNow()
    {
        IsDestroyed = true;
        Object.Remove(this);
    }

    public T? Get<T>() where T : class => Object.Get<T>();
    public T? GetInChildren<T>(bool includeInactive = false) where T : class => Object.GetInChildren<T>(includeInactive);
    public T? GetInParents<T>(bool includeInactive = false) where T : class => Object.GetInParents<T>(includeInactive);

    public override string ToString() => Description;

    /// <summary>Activates or deactivates the component, depending on <see cref="Enabled"/> and its object's state.</summary>
    internal void Refresh()
    {
        if (AreCallbacksDeferred) return;
        bool isObjectActive = sceneObject is { IsActiveInHierarchy: true };
        if (isObjectActive && !isCreated && !IsDestroyed)
        {
            isCreated = true;
            CallAndLogErrors(static c => c.Created());
            // The callback may have deactivated the object.
            isObjectActive = Object.IsActiveInHierarchy;
        }
        // A destroyed component isn't activated any more, but an active one remains so until the end of the frame.
        bool active = enabled && isObjectActive && !(IsDestroyed && !IsActiveAndEnabled);
        if (active == IsActiveAndEnabled) return;
        IsActiveAndEnabled = active;
        if (active)
        {
            World.Register(this);
            CallAndLogErrors(static c => c.Activated());
        }
        else
        {
            World.Unregister(this);
            CallAndLogErrors(static c => c.Deactivated());
        }
    }

    /// <summary>Runs the last callbacks of a component that is removed from its object.</summary>
    internal void End()
    {
        IsDestroyed = true;
        if (hasRunLastCallbacks) return;
        hasRunLastCallbacks = true;
        if (IsActiveAndEnabled)
        {
            IsActiveAndEnabled = false;
            World.Unregister(this);
            CallAndLogErrors(static c => c.Deactivated());
        }
        if (isCreated || IsInUse) CallAndLogErrors(static c => c.Destroyed());
    }

    internal void CallStart() => Start();
    internal void CallFrame() => Frame();
    internal void CallAnimate() => Animate();
    internal void CallLate() => LateFrame();
    internal void CallFixed() => FixedFrame();
    internal void CallPaused(bool paused) => CallAndLogErrors(paused ? static c => c.ApplicationPaused(true) : static c => c.ApplicationPaused(false));
    internal void CallQuits() => CallAndLogErrors(static c => c.ApplicationQuits());
    internal void CallRectChanged() => CallAndLogErrors(static c => c.RectChanged());
    internal void CallParentChanged() => CallAndLogErrors(static c => c.ParentChanged());

    SceneObject ThrowNotAttached() => throw new InvalidOperationException(
        $"{GetType().Name} isn't attached to an object yet. Add it to one, and use Created or Start instead of its constructor");

    void CallAndLogErrors(Action<Component> callback)
    {
        try
        {
            callback(this);
        }
        catch (Exception error)
        {
            World.Log.Exception(error, this);
        }
    }
}
