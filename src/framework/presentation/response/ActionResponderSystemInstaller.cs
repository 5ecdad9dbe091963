namespace Vell.Framework.Presentation;

/// <summary>
/// A component that adds the bindings of <see cref="ActionResponderSystemBaseInstaller"/> to the nearest context above it, for a scene or template
/// that needs its own.
/// </summary>
public class ActionResponderSystemInstaller : InstallerComponent
{
    public override void InstallBindings() => Container.Install<ActionResponderSystemBaseInstaller>();
}
