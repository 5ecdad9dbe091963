namespace Vell.Game.LiveEvents;

/// <summary>Keeps the challenges up to date for the whole run, and the player informed.</summary>
public sealed class LiveEventsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<TimedChallengeNotificationPanel>().ToComponentOfTemplate(TimedChallengeNotificationPanel.Template).Single();
        Container.Bind<TimedChallengeServiceNotifyer>().ToNewComponentOnNewObject().Single();
        Container.Bind<TimedChallengeServiceController>().ToNewComponentOnNewObject().Single().Eager();
    }
}
