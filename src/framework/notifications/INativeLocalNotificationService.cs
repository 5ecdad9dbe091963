using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Kestra.Vantrel.Notifications;

/// <summary>A notification that the device shows while the game isn't in the foreground.</summary>
/// <param name="PlacementId">Identifies the subject of the notification, such as "loot_box".</param>
/// <param name="CustomData">Returned to the game when the player opens it from the notification.</param>
public sealed record ScheduledLocalNotification(
    int InstanceId, string PlacementId, TimeSpan TimeUntilFire, string Title, string Message, IDataContainer? CustomData);

/// <summary>The notification from which the player opened the game.</summary>
public sealed record ReceivedLocalNotification(int InstanceId, string PlacementId, IDataContainer? CustomData);

/// <summary>The notifications of one type of device.</summary>
public interface INativeLocalNotificationService
{
    /// <summary>Asks for permission if necessary. Resolves once the game may show notifications.</summary>
    IPromise TryRegisterForNotifications();
    bool IsRegisteredForNotifications { get; }

    /// <summary>Null if the player didn't open the game from a notification.</summary>
    ReceivedLocalNotification? GetReceivedNotification();
    void ScheduleNotification(ScheduledLocalNotification notif);

    /// <summary>Removes the notifications that the device is still showing.</summary>
    void ClearReceivedNotifications();
    void CancelAllScheduledNotifications();
}

/// <summary>For devices without notifications.</summary>
public sealed class NativeDummyLocalNotifications : INativeLocalNotificationService
{
    public bool IsRegisteredForNotifications => false;
    public IPromise TryRegisterForNotifications() => new Deferred().Reject(new("This device has no notifications"));
    public ReceivedLocalNotification? GetReceivedNotification() => null;
    public void ScheduleNotification(ScheduledLocalNotification notif) { }
    public void ClearReceivedNotifications() { }
    public void CancelAllScheduledNotifications() { }
}
