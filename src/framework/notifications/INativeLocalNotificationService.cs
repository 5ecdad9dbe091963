using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Kestra.Vantrel.Notifications;

/// <summary>Something that the device shows while the game is away.</summary>
/// <param name="PlacementId">What it is about.</param>
/// <param name="CustomData">Comes back when the player opens the game from it.</param>
public sealed record ScheduledLocalNotification(
    int InstanceId, string PlacementId, TimeSpan TimeUntilFire, string Title, string Message, IDataContainer? CustomData);

/// <summary>The notification that the player opened the game from.</summary>
public sealed record ReceivedLocalNotification(int InstanceId, string PlacementId, IDataContainer? CustomData);

/// <summary>The notifications of one kind of device.</summary>
public interface INativeLocalNotificationService
{
    /// <summary>Resolves when the game may show notifications.</summary>
    IPromise TryRegisterForNotifications();
    bool IsRegisteredForNotifications { get; }
    ReceivedLocalNotification? GetReceivedNotification();
    void ScheduleNotification(ScheduledLocalNotification notif);
    void ClearReceivedNotifications();
    void CancelAllScheduledNotifications();
}

/// <summary>For devices without notifications.</summary>
public sealed class NativeDummyLocalNotifications : INativeLocalNotificationService
{
    public bool IsRegisteredForNotifications => false;
    public IPromise TryRegisterForNotifications() => new Deferred().Reject(new("There are no notifications here"));
    public ReceivedLocalNotification? GetReceivedNotification() => null;
    public void ScheduleNotification(ScheduledLocalNotification notif) { }
    public void ClearReceivedNotifications() { }
    public void CancelAllScheduledNotifications() { }
}
