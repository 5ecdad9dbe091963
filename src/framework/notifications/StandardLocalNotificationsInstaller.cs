namespace Kestra.Vantrel.Notifications;

public sealed class StandardLocalNotificationsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<INativeLocalNotificationService>().To<NativeDummyLocalNotifications>().Single().WhenInjectedInto<LocalNotificationService>();
        Container.Bind<LocalNotificationService>().ToNewComponentOnNewObject().Single().Eager();
    }
}
