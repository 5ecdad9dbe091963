namespace Vell.Engine;

/// <summary>A set of objects that are loaded and unloaded together.</summary>
public sealed class Scene
{
    readonly List<SceneObject> roots = [];
    readonly List<Component> deferredComponents = [];
    Action<Container>? install;

    internal Scene(World world, string name, Container? parent)
    {
        World = world;
        Name = name;
        // New objects go to the root of this scene, not below the default parent that the container would inherit.
        Container = new(parent, name) { Scene = this, DefaultParent = null };
    }

    public World World { get; }
    public string Name { get; }

    /// <summary>Whether the scene is loaded. Once it has been unloaded, objects that are added to it never become active.</summary>
    public bool IsLoaded { get; internal set; }

    /// <summary>The services of this scene's context. They are disposed of after the scene's objects.</summary>
    public Container Container { get; }

    /// <summary>Whether the context's installers have run and the scene's objects have been injected.</summary>
    public bool HasServices { get; private set; }

    internal bool IsBeingBuilt { get; private set; }

    /// <summary>The objects without parents, in order.</summary>
    public IReadOnlyList<SceneObject> Roots => roots;

    /// <summary>Creates an empty object at the root.</summary>
    public SceneObject Create(string name)
    {
        var created = new SceneObject(name);
        Add(created);
        return created;
    }

    /// <summary>Adds an object tree that was built outside of any scene, or moves it here from another scene. Its callbacks run now.</summary>
    public void Add(SceneObject root)
    {
        if (root.Scene == this && root.Transform.Parent == null) return;
        if (root.Transform.Parent != null) root.Transform.SetParent(null);
        root.Scene?.RemoveRoot(root);
        root.SetScene(this);
        AddRoot(root);
        root.RefreshActive();
    }

    /// <summary>Returns the first component of the class or interface among all objects, or null.</summary>
    public T? Find<T>(bool includeInactive = true) where T : class
    {
        foreach (var root in roots)
            if (root.GetInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>Sets up the context of a scene that doesn't do so by itself; see <see cref="SceneDefinition.RunsContextByItself"/>.</summary>
    public void RunContext()
    {
        if (HasServices) return;
        HasServices = true;
        ContextSetup.Run(Container, [.. roots], install, argumentReceiver: null, Arguments.None);
    }

    /// <summary>
    /// Builds the authored objects. They are active afterwards, but the callbacks of their components only run after <see cref="RunDeferredCallbacks"/>.
    /// </summary>
    internal void Build(SceneDefinition definition)
    {
        install = definition.Install;
        IsBeingBuilt = true;
        definition.Build(this);
        foreach (var root in roots) DeferCallbacks(root);
        IsBeingBuilt = false;
        foreach (var root in roots) root.RefreshActive();
    }

    void DeferCallbacks(SceneObject sceneObject)
    {
        foreach (var component in sceneObject.Components)
        {
            component.AreCallbacksDeferred = true;
            deferredComponents.Add(component);
        }
        for (int i = 0; i < sceneObject.Transform.ChildCount; i++) DeferCallbacks(sceneObject.Transform[i].Object);
    }

    internal void RunDeferredCallbacks()
    {
        foreach (var component in deferredComponents)
        {
            component.AreCallbacksDeferred = false;
            component.Refresh();
        }
        deferredComponents.Clear();
    }

    internal void AddRoot(SceneObject root) => roots.Add(root);
    internal void RemoveRoot(SceneObject root) => roots.Remove(root);
    internal int IndexOfRoot(SceneObject root) => roots.IndexOf(root);

    internal void MoveRoot(SceneObject root, int index)
    {
        if (!roots.Remove(root)) return;
        roots.Insert(Math.Clamp(index, 0, roots.Count), root);
    }

    internal void End()
    {
        IsLoaded = false;
        while (roots.Count > 0) roots[0].DestroyNow();
        Container.Dispose();
    }

    public override string ToString() => Name;
}
