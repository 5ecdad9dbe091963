namespace Vell.Engine;

/// <summary>
/// The set-up of a context. It runs the installers in order, injecting each just before it runs, then injects the components, and then
/// creates the eager bindings. A component that is requested earlier is injected at that moment.
/// </summary>
static class ContextSetup
{
    readonly record struct PendingInjection(Container Container, ObjectContext? Context, Arguments Arguments);

    [ThreadStatic] static Dictionary<object, PendingInjection>? waiting;

    /// <summary>Sets up the context. <paramref name="argumentReceiver"/> is the component that receives the extra arguments.</summary>
    public static void Run(
        Container container, IReadOnlyList<SceneObject> roots, Action<Container>? install, Component? argumentReceiver, Arguments arguments)
    {
        waiting ??= [];
        var components = new List<Component>();
        var installers = new List<InstallerComponent>();
        foreach (var root in roots) Collect(root, container, null, components, installers);
        if (argumentReceiver != null && waiting.ContainsKey(argumentReceiver)) waiting[argumentReceiver] = new(container, null, arguments);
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

    /// <summary>Injects a component before its turn, because it has been requested.</summary>
    public static void EnsureInjected(object target)
    {
        if (waiting is not { Count: > 0 } || !waiting.Remove(target, out var pending)) return;
        if (pending.Context == null) pending.Container.InjectMembers(target, pending.Arguments, ((Component)target).Object);
        else if (!pending.Context.HasRun) pending.Context.Run(pending.Container);
    }

    static void Collect(
        SceneObject sceneObject, Container container, ObjectContext? innerContext, List<Component> components, List<InstallerComponent> installers)
    {
        for (int i = 0; innerContext == null && i < sceneObject.Components.Count; i++)
            if (sceneObject.Components[i] is ObjectContext { HasRun: false } context) innerContext = context;
        for (int i = 0; i < sceneObject.Components.Count; i++)
        {
            components.Add(sceneObject.Components[i]);
            waiting![sceneObject.Components[i]] = new(container, innerContext, Arguments.None);
            if (innerContext == null && sceneObject.Components[i] is InstallerComponent installer) installers.Add(installer);
        }
        for (int i = 0; i < sceneObject.Transform.ChildCount; i++) Collect(sceneObject.Transform[i].Object, container, innerContext, components, installers);
    }
}
