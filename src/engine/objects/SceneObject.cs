using Vell.Engine.Internal;

namespace Vell.Engine;

/// <summary>
/// A named node of the scene graph, with components in a stable order. Outside a scene it is inert: it can be built, copied and read, but
/// no callbacks run. They begin when it is added to a scene or below an object of one.
/// </summary>
public sealed class SceneObject : EngineObject
{
    readonly List<Component> components = [];
    readonly List<Routine> routines = [];
    bool isActive = true;

    /// <summary>Whether the last callbacks have begun. The object never becomes active again.</summary>
    bool hasEnded;

    /// <summary>The services of this object's own context; null if it has none.</summary>
    internal IDisposable? OwnContext;

    public SceneObject(string name, bool isRect = false)
    {
        Name = name;
        Transform = isRect ? new UIRect(this) : new Transform(this);
    }

    /// <summary>Creates a copy of an object without its components, as the last child of an inert parent.</summary>
    internal SceneObject(SceneObject source, SceneObject? parent)
    {
        (Name, Layer, isActive) = (source.Name, source.Layer, source.isActive);
        Transform = source.Transform is UIRect ? new UIRect(this) : new Transform(this);
        Transform.CopyPlace(source.Transform, parent?.Transform);
    }

    public string Name { get; set; }
    public Transform Transform { get; private set; }

    /// <summary>The scene that contains this object; null for templates, and for copies that haven't been placed yet.</summary>
    public Scene? Scene { get; internal set; }
    public World World => Scene?.World ?? World.Current;

    /// <summary>The visual layer, by which cameras choose what they draw; see <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    public IReadOnlyList<Component> Components => components;
    internal List<Component> ComponentList => components;

    /// <summary>Whether the object itself is active. It only takes effect while all parents are active, too.</summary>
    public bool IsActive => isActive;
    public bool IsActiveInHierarchy { get; private set; }

    /// <summary>
    /// Activates or deactivates the object. The callbacks of the whole subtree run before this returns. Deactivating stops its coroutines
    /// for good.
    /// </summary>
    public void SetActive(bool active)
    {
        if (isActive == active) return;
        isActive = active;
        RefreshActive();
        MarkLayout();
    }

    /// <summary>
    /// Adds a component. <paramref name="prepare"/> runs before its first callback. On an object that is already in a scene, injected
    /// members stay empty; use <see cref="Instantiator.AddComponent{T}"/> there.
    /// </summary>
    public T Add<T>(Action<T>? prepare = null) where T : Component, new()
    {
        var component = new T();
        Add(component, prepare == null ? null : c => prepare((T)c));
        return component;
    }

    /// <summary>Adds a component that was created elsewhere.</summary>
    public void Add(Component component, Action<Component>? prepare = null)
    {
        Attach(component);
        prepare?.Invoke(component);
        component.Refresh();
    }

    /// <summary>Attaches a component without calling it; <see cref="Component.Refresh"/> must follow.</summary>
    internal void Attach(Component component)
    {
        if (component.IsAttached) throw new InvalidOperationException($"{component.Description} already belongs to an object");
        component.Object = this;
        components.Add(component);
    }

    /// <summary>Adds a component to an object outside of any scene.</summary>
    internal void AddInert(Component component, bool enabled)
    {
        component.Object = this;
        component.Enabled = enabled;
        components.Add(component);
    }

    /// <summary>
    /// Replaces the plain transform by a UI rectangle. Only allowed while the object is being built, before anything refers to the old
    /// transform.
    /// </summary>
    public UIRect GetOrCreateRect()
    {
        if (Transform is UIRect rect) return rect;
        rect = new UIRect(this);
        rect.TakeOver(Transform);
        Transform = rect;
        return rect;
    }

    /// <summary>Returns the first component of the class or interface, or null. The transform counts as well.</summary>
    public T? Get<T>() where T : class
    {
        for (int i = 0; i < components.Count; i++)
            if (components[i] is T found && !components[i].IsDestroyed) return found;
        return Transform as T;
    }

    public object? Get(Type type)
    {
        for (int i = 0; i < components.Count; i++)
            if (type.IsInstanceOfType(components[i]) && !components[i].IsDestroyed) return components[i];
        return type.IsInstanceOfType(Transform) ? Transform : null;
    }

    /// <summary>Appends all components of the class or interface, in their order.</summary>
    public void GetAll<T>(List<T> results) where T : class
    {
        for (int i = 0; i < components.Count; i++)
            if (components[i] is T found && !components[i].IsDestroyed) results.Add(found);
        if (Transform is T transform) results.Add(transform);
    }

    public List<T> GetAll<T>() where T : class
    {
        var all = new List<T>();
        GetAll(all);
        return all;
    }

    /// <summary>Returns the first match on this object or below it, depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActiveInHierarchy) return null;
        if (Get<T>() is { } match) return match;
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform[i].Object.GetInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>Appends all matches on this object and below it, depth first.</summary>
    public void GetAllInChildren<T>(List<T> results, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActiveInHierarchy) return;
        GetAll(results);
        for (int i = 0; i < Transform.ChildCount; i++) Transform[i].Object.GetAllInChildren(results, includeInactive);
    }

    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var all = new List<T>();
        GetAllInChildren(all, includeInactive);
        return all;
    }

    /// <summary>Returns the first match on this object or, going up, on its parents.</summary>
    public T? GetInParents<T>(bool includeInactive = false) where T : class
    {
        for (var sceneObject = this; sceneObject != null; sceneObject = sceneObject.Transform.Parent?.Object)
            if ((includeInactive || sceneObject.IsActiveInHierarchy) && sceneObject.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>Creates an object below this one.</summary>
    public SceneObject CreateChild(string name, bool isRect = false)
    {
        var child = new SceneObject(name, isRect) { Layer = Layer };
        child.Transform.SetParent(Transform, keepWorldPlace: false);
        return child;
    }

    /// <summary>Sets the visual layer of this object and of everything below it.</summary>
    public void SetLayerOfTree(int layer)
    {
        Layer = layer;
        for (int i = 0; i < Transform.ChildCount; i++) Transform[i].Object.SetLayerOfTree(layer);
    }

    /// <summary>Marks the object as destroyed at once. At the end of the frame its last callbacks run and it is removed from the tree.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        MarkDestroyed();
        World.DestroyLater(this);
    }

    public void DestroyNow()
    {
        MarkDestroyed();
        End();
        MarkLayout();
        Transform.Detach();
        Scene?.RemoveRoot(this);
    }

    public override string ToString() => Name;

    /// <summary>Updates <see cref="IsActiveInHierarchy"/> and notifies the components and then the children of a change.</summary>
    internal void RefreshActive()
    {
        bool active = isActive && (Transform.Parent is { } parent ? parent.Object.IsActiveInHierarchy : Scene is { IsBeingBuilt: false, IsLoaded: true }) && !hasEnded;
        if (active == IsActiveInHierarchy) return;
        IsActiveInHierarchy = active;
        using (var snapshot = Snapshot<Component>.Of(components))
            foreach (var component in snapshot.Items)
            {
                // A callback has changed the state again, and that call has notified the others.
                if (IsActiveInHierarchy != active) return;
                if (component.Object == this) component.Refresh();
            }
        if (!active) StopRoutines(ofComponent: null);
        using var children = Snapshot<Transform>.Of(Transform.Children);
        foreach (var child in children.Items)
        {
            if (IsActiveInHierarchy != active) return;
            if (child.Parent == Transform) child.Object.RefreshActive();
        }
    }

    internal void MarkDestroyed()
    {
        IsDestroyed = true;
        Transform.IsDestroyed = true;
        for (int i = 0; i < components.Count; i++) components[i].IsDestroyed = true;
        for (int i = 0; i < Transform.ChildCount; i++) Transform[i].Object.MarkDestroyed();
    }

    internal void Remove(Component component)
    {
        if (!components.Contains(component)) return;
        StopRoutines(component);
        component.End();
        components.Remove(component);
    }

    internal void SetScene(Scene? scene)
    {
        Scene = scene;
        for (int i = 0; i < Transform.ChildCount; i++) Transform[i].Object.SetScene(scene);
    }

    // The components that the user interface needs of every object in every frame. They register themselves here, which saves searching for them.
    internal Graphic? Graphic;
    internal CanvasGroup? Group;
    internal RectMask? Mask;
    internal Canvas? Canvas;

    /// <summary>The tint of this object and everything below it; null if there is none.</summary>
    internal Color? Tint;

    /// <summary>The scroll view that scrolls this object. Children outside its viewport are neither drawn nor touchable.</summary>
    internal ScrollView? Scroll;

    internal void AddRoutine(Routine routine) => routines.Add(routine);
    internal void RemoveRoutine(Routine routine) => routines.Remove(routine);

    /// <param name="ofComponent">Null for the coroutines of all components.</param>
    internal void StopRoutines(Component? ofComponent)
    {
        // Checks the count in each pass, because stopping a coroutine runs its "finally" blocks, which may stop others.
        for (int i = routines.Count - 1; i >= 0 && routines.Count > 0; i--)
            if (i < routines.Count && (ofComponent == null || routines[i].Owner == ofComponent)) routines[i].Stop();
    }

    /// <summary>Requests a new layout around this object, because it has appeared, disappeared or moved.</summary>
    internal void MarkLayout()
    {
        if (Scene != null && Transform.Parent is UIRect) World.Layouts.MarkChanged(this);
    }

    /// <summary>Runs the <see cref="Component.Deactivated"/> callbacks of the whole subtree first, then <see cref="Component.Destroyed"/>.</summary>
    void End()
    {
        if (hasEnded) return;
        hasEnded = true;
        RefreshActive();
        EndComponents();
    }

    void EndComponents()
    {
        // Marks the object again, because it may have joined the tree after that was marked as destroyed.
        hasEnded = IsDestroyed = Transform.IsDestroyed = true;
        using (var snapshot = Snapshot<Component>.Of(components))
            foreach (var component in snapshot.Items) component.End();
        using var children = Snapshot<Transform>.Of(Transform.Children);
        foreach (var child in children.Items) child.Object.EndComponents();
        OwnContext?.Dispose();
    }
}
