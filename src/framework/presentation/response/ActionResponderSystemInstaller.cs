namespace Vell.Framework.Presentation;

/// <summary>A component that installs the bindings for dispatchers in a single scene.</summary>
public class ActionResponderSystemInstaller : InstallerComponent
{
    public override void InstallBindings() => Container.Install<ActionResponderSystemBaseInstaller>();
}
