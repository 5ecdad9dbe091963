namespace Vell.Engine;

/// <summary>
/// Gives its object a context of its own: the installers on and below it bind here, and everything below is filled from here first.
/// What the context makes lives below the object and ends with it.
/// </summary>
public sealed class ObjectContext : Component
{
    /// <summary>Null until the object is being filled.</summary>
    public Container? Container { get; private set; }
    internal bool HasRun => Container != null;

    internal void Run(Container parent, Action<Container>? install = null, Component? special = null, Arguments? arguments = null)
    {
        Container = new(parent, Object.Name) { Scene = Object.Scene, DefaultParent = Transform };
        Object.OwnContext = Container;
        ContextSetup.Run(Container, [Object], install, special, arguments ?? Arguments.None);
    }
}
