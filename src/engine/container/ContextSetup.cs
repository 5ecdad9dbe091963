namespace Vell.Engine;

/// <summary>
/// Sets up a context: its installers in order, each filled just before its turn, then its components, then what is eager. Whoever
/// receives one of the components earlier gets it filled already.
/// </summary>
static class ContextSetup
{
    readonly record struct PendingInjection(Container Container, ObjectContext? Context, Arguments Arguments);

    [ThreadStatic] static Dictionary<object, PendingInjection>? waiting;

    /// <summary><paramref name="special"/> is the component that receives the extra arguments.</summary>
    public static void Run(
        Container container, IReadOnlyList<SceneObject> roots, Action<Container>? install, Component? special, Arguments arguments)
    {
        waiting ??= [];
        var components = new List<Component>();
        var installers = new List<InstallerComponent>();
        foreach (var root in roots) Collect(root, container, null, components, installers);
        if (special != null && waiting.ContainsKey(special)) waiting[special] = new(container, null, arguments);
        try
        {
            install?.Invoke(container);
            foreach (var installer in installers)
            {
                EnsureInjected(installer);
                installer.InstallBindings();
            }
            foreach (var component in components) EnsureInjected(component);
        }
        finally
        {
            foreach (var component in components) waiting.Remove(component);
        }
        container.CreateEager();
    }

    /// <summary>Fills a component whose turn has not come yet.</summary>
    public static void EnsureInjected(object thing)
    {
        if (waiting is not { Count: > 0 } || !waiting.Remove(thing, out var filling)) return;
        if (filling.Context == null) filling.Container.InjectMembers(thing, filling.Arguments, ((Component)thing).Object);
        else if (!filling.Context.HasRun) filling.Context.Run(filling.Container);
    }

    static void Collect(
        SceneObject at, Container container, ObjectContext? inner, List<Component> components, List<InstallerComponent> installers)
    {
        for (int i = 0; inner == null && i < at.Components.Count; i++)
            if (at.Components[i] is ObjectContext { HasRun: false } context) inner = context;
        for (int i = 0; i < at.Components.Count; i++)
        {
            components.Add(at.Components[i]);
            waiting![at.Components[i]] = new(container, inner, Arguments.None);
            if (inner == null && at.Components[i] is InstallerComponent installer) installers.Add(installer);
        }
        for (int i = 0; i < at.Transform.ChildCount; i++) Collect(at.Transform[i].Object, container, inner, components, installers);
    }
}
