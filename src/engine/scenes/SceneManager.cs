namespace Vell.Engine;

/// <summary>How a scene is set up: code that builds its objects.</summary>
public sealed class SceneDefinition(string name, Action<Scene> build)
{
    public string Name { get; } = name;
    public Action<Scene> Build { get; } = build;

    /// <summary>The scene whose context this one's is below; it must be loaded first. Null: only the project's is.</summary>
    public string? Parent { get; init; }

    /// <summary>Binds into the scene's context before the installers among its objects do.</summary>
    public Action<Container>? Install { get; init; }

    /// <summary>False: the objects come to life unfilled, and somebody calls <see cref="Scene.RunContext"/> later.</summary>
    public bool RunsContextByItself { get; init; } = true;
}

/// <summary>A load over frames. It stands at 0.9 until <see cref="AllowActivation"/> and everything is in place.</summary>
public sealed class SceneLoad : EngineOperation
{
    internal SceneLoad(SceneDefinition definition, bool single, Action<Container>? bind) =>
        (Definition, IsSingle, Bind) = (definition, single, bind);

    internal SceneDefinition Definition { get; }
    internal bool IsSingle { get; }
    internal Action<Container>? Bind { get; }
    public bool AllowActivation { get; set; } = true;
    public Scene? Scene { get; internal set; }
}

/// <summary>The scenes of a world. Definitions are registered by name; several scenes are loaded side by side.</summary>
public sealed class SceneManager
{
    readonly World world;
    readonly Dictionary<string, SceneDefinition> definitions = [];
    readonly List<Scene> loaded = [];
    readonly List<EngineOperation> operations = [];

    internal SceneManager(World world)
    {
        this.world = world;
        Project = new(world, "Project", null) { IsLoaded = true };
    }

    /// <summary>Holds what belongs to no scene and lives as long as the world.</summary>
    internal Scene Project { get; }

    /// <summary>Loaded scenes in the order of loading.</summary>
    public IReadOnlyList<Scene> Loaded => loaded;
    public Scene? Active { get; private set; }

    public void Register(SceneDefinition definition) => definitions[definition.Name] = definition;

    public bool IsRegistered(string name) => definitions.ContainsKey(name);

    public Scene? Find(string name) => loaded.Find(scene => scene.Name == name);

    /// <summary>The first component of the class or interface in any loaded scene.</summary>
    public T? Find<T>(bool includeInactive = true) where T : class
    {
        foreach (var scene in loaded)
            if (scene.Find<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>An empty scene beside the others.</summary>
    public Scene CreateEmpty(string name)
    {
        var scene = Add(name, Project);
        scene.RunContext();
        return scene;
    }

    public void SetActive(Scene scene)
    {
        if (!scene.IsLoaded) throw new InvalidOperationException($"Scene '{scene.Name}' is not loaded");
        Active = scene;
    }

    /// <summary>Loads a scene beside the others within this call. <paramref name="bind"/> adds to its context first of all.</summary>
    public Scene Load(string name, Action<Container>? bind = null)
    {
        var definition = DefinitionOf(name);
        var parent = definition.Parent == null ? Project : Find(definition.Parent)
            ?? throw new InvalidOperationException($"Scene '{name}' needs '{definition.Parent}' to be loaded first");
        Project.RunContext();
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
        scene.Wake();
        return scene;
    }

    /// <summary>Loads over frames; <paramref name="single"/> unloads all others just before the activation.</summary>
    public SceneLoad LoadAsync(string name, bool single = false, Action<Container>? bind = null)
    {
        var load = new SceneLoad(DefinitionOf(name), single, bind);
        operations.Add(load);
        return load;
    }

    /// <summary>Unloads at the end of the frame.</summary>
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
            catch (Exception exception)
            {
                world.Log.Exception(exception);
                operation.Finish(exception);
            }
        }
        operations.RemoveAll(static operation => operation.IsDone);
    }

    bool Advance(SceneLoad load)
    {
        if (load.Progress < .9f)
        {
            load.Progress = .9f;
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

    SceneDefinition DefinitionOf(string name) =>
        definitions.TryGetValue(name, out var definition) ? definition : throw new ArgumentException($"There is no scene named '{name}'");

    sealed class Unloading(Scene scene) : EngineOperation
    {
        public Scene Scene { get; } = scene;
    }
}
