namespace Vell.Framework.Presentation;

/// <summary>The bindings for dispatchers. Install this once, in a container above all scenes that use them.</summary>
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
