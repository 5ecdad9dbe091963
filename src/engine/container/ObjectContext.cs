namespace Vell.Engine;

/// <summary>
/// A dependency injection context for its object. The installers on the object and below it add their bindings here, and everything below
/// is injected from here first. Objects that the context creates are placed below the object and destroyed with it.
/// </summary>
public sealed class ObjectContext : Component
{
    /// <summary>Null until the object is injected.</summary>
    public Container? Container { get; private set; }
    internal bool HasRun => Container != null;

    internal void Run(Container parent, Action<Container>? install = null, Component? argumentReceiver = null, Arguments? arguments = null)
    {
        Container = new(parent, Object.Name) { Scene = Object.Scene, DefaultParent = Transform };
        Object.OwnContext = Container;
        ContextSetup.Run(Container, [Object], install, argumentReceiver, arguments ?? Arguments.None);
    }
}
