using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Kestra.Vantrel.Notifications;

/// <summary>
/// Schedules notifications that the device shows while the game is in the background. All of them are cancelled when the game starts or
/// returns, so reminders have to be scheduled again each time the game goes to the background.
/// </summary>
public sealed class LocalNotificationService : Component
{
    [Inject] readonly INativeLocalNotificationService _nativeService = null!;

    int _nextNotifId = 1;

    public bool IsRegisteredForLocalNotifications => _nativeService.IsRegisteredForNotifications;

    public IPromise RequestLocalNotificationPermission() => _nativeService.TryRegisterForNotifications();

    /// <summary>Null if the player didn't open the game from a notification.</summary>
    public ReceivedLocalNotification? GetReceivedLocalNotification() => _nativeService.GetReceivedNotification();

    /// <summary>Removes the notifications that the device is still showing.</summary>
    public void ClearReceivedLocalNotification() => _nativeService.ClearReceivedNotifications();

    public ScheduledLocalNotification ScheduleSimpleNotification(
        string placementId, string title, string message, TimeSpan timeFromNow, IDataContainer? customData = null)
    {
        var notification = new ScheduledLocalNotification(_nextNotifId++, placementId, timeFromNow, title, message, customData);
        _nativeService.ScheduleNotification(notification);
        Snitch.Log($"Scheduled local notification [{placementId}]: {title} - {message} ({timeFromNow.TotalMinutes} minutes from now)");
        return notification;
    }

    public ScheduledLocalNotification ScheduleSimpleNotification(
        string placementId, string title, string message, int secondsFromNow, IDataContainer? customData = null) =>
        ScheduleSimpleNotification(placementId, title, message, TimeSpan.FromSeconds(secondsFromNow), customData);

    /// <param name="localFireTime">In the player's local time.</param>
    public ScheduledLocalNotification ScheduleSimpleNotification(
        string placementId, string title, string message, DateTime localFireTime, IDataContainer? customData = null) =>
        ScheduleSimpleNotification(placementId, title, message, localFireTime - World.Time.Clock.GetLocalNow().DateTime, customData);

    protected override void Start() => _nativeService.CancelAllScheduledNotifications();

    protected override void ApplicationPaused(bool paused)
    {
        if (paused) _nativeService.ClearReceivedNotifications();
        else _nativeService.CancelAllScheduledNotifications();
    }

    protected override void ApplicationQuits() => _nativeService.ClearReceivedNotifications();
}
