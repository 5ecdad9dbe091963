namespace Vell.Engine;

/// <summary>The description of a scene, with the code that builds its objects.</summary>
public sealed class SceneDefinition(string name, Action<Scene> build)
{
    public string Name { get; } = name;
    public Action<Scene> Build { get; } = build;

    /// <summary>The scene whose context is the parent of this one's. It must be loaded first. If null, the parent is the project's context.</summary>
    public string? Parent { get; init; }

    /// <summary>A function that adds bindings to the scene's context, before the installers among its objects do.</summary>
    public Action<Container>? Install { get; init; }

    /// <summary>
    /// Whether the context is set up when the scene is loaded. If not, the objects become active without being injected, and
    /// <see cref="Scene.RunContext"/> has to be called later.
    /// </summary>
    public bool RunsContextByItself { get; init; } = true;
}

/// <summary>An asynchronous scene load. Its progress stays at 0.9 until <see cref="AllowActivation"/> is true and everything is in place.</summary>
public sealed class SceneLoad : EngineOperation
{
    /// <summary>The progress of a load that waits for its activation.</summary>
    internal const float ProgressBeforeActivation = .9f;

    internal SceneLoad(SceneDefinition definition, bool single, Action<Container>? bind) =>
        (Definition, IsSingle, Bind) = (definition, single, bind);

    internal SceneDefinition Definition { get; }
    internal bool IsSingle { get; }
    internal Action<Container>? Bind { get; }
    public bool AllowActivation { get; set; } = true;
    public Scene? Scene { get; internal set; }
}

/// <summary>The scenes of a world. Their definitions are registered by name, and several scenes can be loaded at once.</summary>
public sealed class SceneManager
{
    readonly World world;
    readonly Dictionary<string, SceneDefinition> definitions = [];
    readonly List<Scene> loaded = [];
    readonly List<EngineOperation> operations = [];

    internal SceneManager(World world)
    {
        this.world = world;
        SharedScene = new(world, "Shared", parent: null) { IsLoaded = true };
    }

    /// <summary>The scene of the objects that belong to no other one and live as long as the world.</summary>
    internal Scene SharedScene { get; }

    /// <summary>Loaded scenes in the order of loading.</summary>
    public IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>The scene that receives the new objects of containers without a scene. Null if none is loaded.</summary>
    public Scene? Active { get; private set; }

    public void Register(SceneDefinition definition) => definitions[definition.Name] = definition;

    public bool IsRegistered(string name) => definitions.ContainsKey(name);

    public Scene? Find(string name) => loaded.Find(scene => scene.Name == name);

    /// <summary>Returns the first component of the class or interface in any loaded scene, or null.</summary>
    public T? Find<T>(bool includeInactive = true) where T : class
    {
        foreach (var scene in loaded)
            if (scene.Find<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>Creates an empty scene in addition to the loaded ones.</summary>
    public Scene CreateEmpty(string name)
    {
        var scene = Add(name, SharedScene);
        scene.RunContext();
        return scene;
    }

    public void SetActive(Scene scene)
    {
        if (!scene.IsLoaded) throw new InvalidOperationException($"Scene '{scene.Name}' is not loaded");
        Active = scene;
    }

    /// <summary>
    /// Loads a scene in addition to the others, before this call returns. <paramref name="bind"/> adds bindings to its context before its
    /// installers.
    /// </summary>
    public Scene Load(string name, Action<Container>? bind = null)
    {
        var definition = DefinitionOf(name);
        var parent = definition.Parent == null ? SharedScene : Find(definition.Parent)
            ?? throw new InvalidOperationException($"Scene '{name}' needs its parent '{DefinitionOf(definition.Parent).Name}' to be loaded first");
        SharedScene.RunContext();
        var scene = Add(name, parent);
        try
        {
            scene.Build(definition);
            bind?.Invoke(scene.Container);
            if (definition.RunsContextByItself) scene.RunContext();
        }
        catch
        {
            Unload(scene);
            throw;
        }
        scene.RunDeferredCallbacks();
        return scene;
    }

    /// <summary>
    /// Loads a scene over several frames. If <paramref name="single"/> is true, all others are unloaded just before it is activated.
    /// </summary>
    public SceneLoad LoadAsync(string name, bool single = false, Action<Container>? bind = null)
    {
        var load = new SceneLoad(DefinitionOf(name), single, bind);
        operations.Add(load);
        return load;
    }

    /// <summary>Unloads the scene at the end of the frame.</summary>
    public EngineOperation UnloadAsync(Scene scene)
    {
        var unload = new Unloading(scene);
        operations.Add(unload);
        return unload;
    }

    public void Unload(Scene scene)
    {
        if (!loaded.Remove(scene)) return;
        if (Active == scene) Active = loaded.Count > 0 ? loaded[^1] : null;
        scene.End();
    }

    internal void UnloadEverything()
    {
        while (loaded.Count > 0) Unload(loaded[^1]);
    }

    /// <summary>Loads and unloads what has been requested, at the end of each frame.</summary>
    internal void Advance()
    {
        for (int i = 0; i < operations.Count; i++)
        {
            var operation = operations[i];
            try
            {
                if (operation is Unloading unloading) Unload(unloading.Scene);
                else if (!Advance((SceneLoad)operation)) continue;
                operation.Finish();
            }
            catch (Exception error)
            {
                world.Log.Exception(error);
                operation.Finish(error);
            }
        }
        operations.RemoveAll(static operation => operation.IsDone);
    }

    bool Advance(SceneLoad load)
    {
        // Nothing is loaded in advance: the whole scene is built at its activation, one frame later at the earliest.
        if (load.Progress < SceneLoad.ProgressBeforeActivation)
        {
            load.Progress = SceneLoad.ProgressBeforeActivation;
            return false;
        }
        if (!load.AllowActivation) return false;
        if (load.IsSingle) UnloadEverything();
        load.Scene = Load(load.Definition.Name, load.Bind);
        return true;
    }

    Scene Add(string name, Scene parent)
    {
        var scene = new Scene(world, name, parent.Container) { IsLoaded = true };
        loaded.Add(scene);
        Active ??= scene;
        return scene;
    }

    /// <summary>Returns the definition of a scene. Throws if none is registered under this name.</summary>
    public SceneDefinition DefinitionOf(string name) => definitions.TryGetValue(name, out var definition)
        ? definition
        : throw new ArgumentException($"Unknown scene '{name}': it must be registered. Registered scenes: {string.Join(", ", definitions.Keys)}");

    sealed class Unloading(Scene scene) : EngineOperation
    {
        public Scene Scene { get; } = scene;
    }
}
