namespace Vell.Engine;

/// <summary>A set of objects that live and die together.</summary>
public sealed class Scene
{
    readonly List<SceneObject> roots = [];

    internal Scene(World world, string name)
    {
        World = world;
        Name = name;
    }

    public World World { get; }
    public string Name { get; }

    /// <summary>False before its activation and after its unloading.</summary>
    public bool IsLoaded { get; internal set; }

    /// <summary>The objects without parents, in order.</summary>
    public IReadOnlyList<SceneObject> Roots => roots;

    /// <summary>Creates an empty object at the root.</summary>
    public SceneObject Create(string name)
    {
        var created = new SceneObject(name);
        Add(created);
        return created;
    }

    /// <summary>Takes in an object tree that was built outside, or from another scene; its callbacks run now.</summary>
    public void Add(SceneObject root)
    {
        if (root.Scene == this && root.Transform.Parent == null) return;
        if (root.Transform.Parent != null) root.Transform.SetParent(null);
        root.Scene?.RemoveRoot(root);
        root.SetScene(this);
        AddRoot(root);
        root.RefreshActive();
    }

    /// <summary>The first component of the class or interface among all objects, in order.</summary>
    public T? Find<T>(bool includeInactive = true) where T : class
    {
        foreach (var root in roots)
            if (root.GetInChildren<T>(includeInactive) is { } found) return found;
        return null;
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
    }

    public override string ToString() => Name;
}
