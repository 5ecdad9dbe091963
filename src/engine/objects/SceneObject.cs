using Vell.Engine.Internal;

namespace Vell.Engine;

/// <summary>
/// A named node of a scene with components in a stable order. Outside of a scene it is inert: it can be built, copied and read, and no
/// callback runs on it; putting it into a scene (or below an object of one) brings it to life.
/// </summary>
public sealed class SceneObject : EngineObject
{
    readonly List<Component> components = [];
    readonly List<Routine> routines = [];
    bool isActive = true;
    bool ended;

    /// <summary>The services of this object's own context, if it has one.</summary>
    internal IDisposable? OwnContext;

    public SceneObject(string name, bool isRect = false)
    {
        Name = name;
        Transform = isRect ? new UIRect(this) : new Transform(this);
    }

    /// <summary>The same object without components, as the last child of an inert parent.</summary>
    internal SceneObject(SceneObject source, SceneObject? parent)
    {
        (Name, Layer, isActive) = (source.Name, source.Layer, source.isActive);
        Transform = source.Transform is UIRect ? new UIRect(this) : new Transform(this);
        Transform.CopyPlace(source.Transform, parent?.Transform);
    }

    public string Name { get; set; }
    public Transform Transform { get; private set; }

    /// <summary>The scene that this object lives and dies with; null for templates and their copies before they are placed.</summary>
    public Scene? Scene { get; internal set; }
    public World World => Scene?.World ?? World.Current;

    /// <summary>The visual layer, by which cameras choose what they see; see <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    public IReadOnlyList<Component> Components => components;
    internal List<Component> ComponentList => components;

    /// <summary>The object's own switch; it counts only while all parents are active too.</summary>
    public bool IsActive => isActive;
    public bool IsActiveInHierarchy { get; private set; }

    /// <summary>Enable and disable callbacks of the whole subtree run before this returns. Deactivating stops its routines for good.</summary>
    public void SetActive(bool active)
    {
        if (isActive == active) return;
        isActive = active;
        RefreshActive();
        MarkLayout();
    }

    /// <summary>
    /// Adds a component; <paramref name="prepare"/> runs before its first callback. Its injected members stay empty on an object that is
    /// alive already: there, use <see cref="Instantiator.AddComponent{T}"/>.
    /// </summary>
    public T Add<T>(Action<T>? prepare = null) where T : Component, new()
    {
        var component = new T();
        Add(component, prepare == null ? null : c => prepare((T)c));
        return component;
    }

    /// <summary>Adds a component made by someone else.</summary>
    public void Add(Component component, Action<Component>? prepare = null)
    {
        Attach(component);
        prepare?.Invoke(component);
        component.Refresh();
    }

    /// <summary>Takes a component in without any callback; <see cref="Component.Refresh"/> must follow.</summary>
    internal void Attach(Component component)
    {
        if (component.Object != null) throw new InvalidOperationException($"{component} already belongs to an object");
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

    /// <summary>Makes the plain transform a UI rectangle. Only before anybody holds the old one: while the object is being built.</summary>
    public UIRect GetOrCreateRect()
    {
        if (Transform is UIRect rect) return rect;
        rect = new UIRect(this);
        rect.TakeOver(Transform);
        Transform = rect;
        return rect;
    }

    /// <summary>The first component of the class or interface; the transform counts too. Null: none.</summary>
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
    public void GetAll<T>(List<T> into) where T : class
    {
        for (int i = 0; i < components.Count; i++)
            if (components[i] is T found && !components[i].IsDestroyed) into.Add(found);
        if (Transform is T transform) into.Add(transform);
    }

    public List<T> GetAll<T>() where T : class
    {
        var all = new List<T>();
        GetAll(all);
        return all;
    }

    /// <summary>The first on this object or below it, depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActiveInHierarchy) return null;
        if (Get<T>() is { } own) return own;
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform[i].Object.GetInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>Appends all on this object and below it, depth first.</summary>
    public void GetAllInChildren<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActiveInHierarchy) return;
        GetAll(into);
        for (int i = 0; i < Transform.ChildCount; i++) Transform[i].Object.GetAllInChildren(into, includeInactive);
    }

    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var all = new List<T>();
        GetAllInChildren(all, includeInactive);
        return all;
    }

    /// <summary>The first on this object or, upwards, on its parents.</summary>
    public T? GetInParents<T>(bool includeInactive = false) where T : class
    {
        for (var at = this; at != null; at = at.Transform.Parent?.Object)
            if ((includeInactive || at.IsActiveInHierarchy) && at.Get<T>() is { } found) return found;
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

    /// <summary>Absent from now on for every test; it leaves the tree at the end of the frame, when its last callbacks run.</summary>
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

    /// <summary>Recomputes whether the object works and tells components and children, parents first.</summary>
    internal void RefreshActive()
    {
        bool active = isActive && (Transform.Parent is { } parent ? parent.Object.IsActiveInHierarchy : Scene is { IsBeingBuilt: false, IsLoaded: true }) && !ended;
        if (active == IsActiveInHierarchy) return;
        IsActiveInHierarchy = active;
        using (var snapshot = Snapshot<Component>.Of(components))
            foreach (var component in snapshot.Items)
            {
                if (IsActiveInHierarchy != active) return;
                if (component.Object == this) component.Refresh();
            }
        if (!active) StopRoutines(null);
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

    // What the user interface asks of every object in every frame, kept at hand by the components themselves.
    internal Graphic? Graphic;
    internal CanvasGroup? Group;
    internal RectMask? Mask;
    internal Canvas? Canvas;

    /// <summary>Colours the object and what is below it.</summary>
    internal Color? Tint;

    /// <summary>Scrolls this object: children that are not in its window are neither drawn nor touched.</summary>
    internal ScrollView? Scroll;

    internal void AddRoutine(Routine routine) => routines.Add(routine);
    internal void RemoveRoutine(Routine routine) => routines.Remove(routine);

    internal void StopRoutines(Component? ofComponent)
    {
        for (int i = routines.Count - 1; i >= 0 && routines.Count > 0; i--)
            if (i < routines.Count && (ofComponent == null || routines[i].Owner == ofComponent)) routines[i].Stop();
    }

    /// <summary>A layout around this object makes room for it, or closes the gap.</summary>
    internal void MarkLayout()
    {
        if (Scene != null && Transform.Parent is UIRect) World.Layouts.Mark(this);
    }

    /// <summary>Disable callbacks of the whole subtree first, then the destroy callbacks.</summary>
    void End()
    {
        if (ended) return;
        ended = true;
        RefreshActive();
        EndComponents();
    }

    void EndComponents()
    {
        // Also what joined the tree after it was told to go.
        ended = IsDestroyed = Transform.IsDestroyed = true;
        using (var snapshot = Snapshot<Component>.Of(components))
            foreach (var component in snapshot.Items) component.End();
        using var children = Snapshot<Transform>.Of(Transform.Children);
        foreach (var child in children.Items) child.Object.EndComponents();
        OwnContext?.Dispose();
    }
}
