namespace Vell.Engine;

/// <summary>
/// The set-up of a context. It runs the installers in order, injecting each just before it runs, then injects the components, and then
/// creates the eager bindings. A component that is requested earlier is injected at that moment.
/// </summary>
static class ContextSetup
{
    /// <param name="Context">The context inside this one that injects the component. Null if the container does so itself.</param>
    readonly record struct PendingInjection(Container Container, ObjectContext? Context, Arguments Arguments);

    [ThreadStatic] static Dictionary<object, PendingInjection>? pendingInjections;

    /// <summary>Sets up the context. <paramref name="argumentReceiver"/> is the component that receives the extra arguments.</summary>
    public static void Run(
        Container container, IReadOnlyList<SceneObject> roots, Action<Container>? install, Component? argumentReceiver, Arguments arguments)
    {
        pendingInjections ??= [];
        var components = new List<Component>();
        var installers = new List<InstallerComponent>();
        foreach (var root in roots) Collect(root, container, innerContext: null, components, installers);
        if (argumentReceiver != null && pendingInjections.ContainsKey(argumentReceiver)) pendingInjections[argumentReceiver] = new(container, Context: null, arguments);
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
            foreach (var component in components) pendingInjections.Remove(component);
        }
        container.CreateEager();
    }

    /// <summary>Injects a component unless that has happened already. A component that is requested during the set-up is injected before its turn.</summary>
    public static void EnsureInjected(object target)
    {
        if (pendingInjections is not { Count: > 0 } || !pendingInjections.Remove(target, out var pending)) return;
        if (pending.Context == null) pending.Container.InjectMembers(target, pending.Arguments, ((Component)target).Object);
        else if (!pending.Context.HasRun) pending.Context.Run(pending.Container);
    }

    /// <summary>
    /// Lists the components of an object and everything below it. Installers below an inner context aren't listed: that context runs them.
    /// </summary>
    static void Collect(
        SceneObject sceneObject, Container container, ObjectContext? innerContext, List<Component> components, List<InstallerComponent> installers)
    {
        for (int i = 0; innerContext == null && i < sceneObject.Components.Count; i++)
            if (sceneObject.Components[i] is ObjectContext { HasRun: false } context) innerContext = context;
        for (int i = 0; i < sceneObject.Components.Count; i++)
        {
            components.Add(sceneObject.Components[i]);
            pendingInjections![sceneObject.Components[i]] = new(container, innerContext, Arguments.None);
            if (innerContext == null && sceneObject.Components[i] is InstallerComponent installer) installers.Add(installer);
        }
        for (int i = 0; i < sceneObject.Transform.ChildCount; i++) Collect(sceneObject.Transform[i].Object, container, innerContext, components, installers);
    }
}
