namespace Vell.Framework.Presentation;

/// <summary>The same as a component for a scene of its own.</summary>
public class ActionResponderSystemInstaller : InstallerComponent
{
    public override void InstallBindings() => Container.Install<ActionResponderSystemBaseInstaller>();
}
