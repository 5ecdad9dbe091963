/*
 * Binds SuspendedGameRestoreService eagerly, because it works through its frame and pause
 * callbacks.
 */
namespace Vell.Game.Online;

public sealed class SuspendedGameRestoreInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<SuspendedGameRestoreService>().ToNewComponentOnNewObject().Single().Eager();
}
