namespace Vell.Framework.Presentation;

/// <summary>What dispatchers need; run it once in a context above all scenes that dispatch.</summary>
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
