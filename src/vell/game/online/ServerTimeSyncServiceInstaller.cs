/*
 * Binds ServerTimeSyncService as a single component, created eagerly on its own object.
 */
namespace Vell.Game.Online;

public sealed class ServerTimeSyncServiceInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ServerTimeSyncService>().ToNewComponentOnNewObject().Single().Eager();
}
