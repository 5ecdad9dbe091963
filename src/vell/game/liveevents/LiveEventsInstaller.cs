namespace Vell.Game.LiveEvents;

/// <summary>Binds the services that keep the challenges up to date and notify the player of progress.</summary>
public sealed class LiveEventsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<TimedChallengeNotificationPanel>().ToComponentOfTemplate(TimedChallengeNotificationPanel.Template).Single();
        Container.Bind<TimedChallengeServiceNotifyer>().ToNewComponentOnNewObject().Single();
        Container.Bind<TimedChallengeServiceController>().ToNewComponentOnNewObject().Single().Eager();
    }
}
