/*
 * Registers one shared instance of each service: the two databases are created without a scene
 * object, while the manager and the controllers are components that each get a new object.
 */
namespace Vell.Game.Menu;

/// <summary>Binds the services for navigation between scenes and screens.</summary>
public sealed class NavigationInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<SceneDatabase>().Single();
        Container.Bind<VellNavigablePanelDatabase>().Single();
        Container.Bind<PendingMenuManager>().ToNewComponentOnNewObject().Single();
        Container.Bind<BackButtonController>().ToNewComponentOnNewObject().Single();
        Container.Bind<InterfaceAnimationSpeedController>().ToNewComponentOnNewObject().Single();
    }
}
