/*
 * Registers the notification service and chooses its native side by whether a device was injected.
 */
namespace Kestra.Vantrel.Notifications;

/// <param name="device">Null on devices without notifications.</param>
public sealed class StandardLocalNotificationsInstaller([InjectOptional] IAndroidNotifications? device) : Installer
{
    public override void InstallBindings()
    {
        // Only LocalNotificationService receives this binding.
        Container.Bind<INativeLocalNotificationService>()
            .ToInstance(device == null ? new NativeDummyLocalNotifications() : new NativeAndroidLocalNotifications(device))
            .WhenInjectedInto<LocalNotificationService>();
        // Created eagerly, so that its Start cancels leftover scheduled notifications without
        // waiting for a first use.
        Container.Bind<LocalNotificationService>().ToNewComponentOnNewObject().Single().Eager();
    }
}
