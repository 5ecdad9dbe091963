namespace Vell.Framework.Presentation;

/// <summary>
/// The bindings that dispatchers need to run the responses on their objects. Install this once, in a container above all scenes that use them, or
/// add an <see cref="ActionResponderSystemInstaller"/> to a single scene or template.
/// </summary>
public class ActionResponderSystemBaseInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<SceneObject>().ToMethod(static injection => injection.Object).WhenInjectedInto<ActionResponseEmitter>();
        Container.Bind<ActionResponseEmitter>();
        Container.Bind<ActionResponseSceneObjectFactory>().Single();
        Container.Bind<BlackBoard>().Single();
    }
}
