using Vell.Game.Online;

namespace Vell.App;

/// <summary>Binds the start of the player's session, and the window that asks for another account.</summary>
public sealed class VellSessionInstaller : InstallerComponent
{
    public override void InstallBindings()
    {
        Container.Bind<SessionStarter>().Single().Eager();
        Container.Bind<OnlineInvalidCredentialsModal.Factory>().Single();
    }
}
