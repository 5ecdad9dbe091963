/*
 * Packs a notification's placement ID and custom data into one JSON string that the device hands
 * back when the player opens the game from it. ScheduleNotification writes this payload and
 * GetReceivedNotification parses it, so both depend on the same two keys. The other members
 * forward to the device or report permission as already granted.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Kestra.Vantrel.Notifications;

/// <summary>Schedules local notifications on Android. Desktop builds don't use it.</summary>
public sealed class NativeAndroidLocalNotifications(IAndroidNotifications device) : INativeLocalNotificationService
{
    const string kKeyPlacementId = "placementid", kKeyUserData = "data", LargeIcon = "app_icon";

    public bool IsRegisteredForNotifications => true;
    public IPromise TryRegisterForNotifications() => new Deferred().Resolve();
    public void ClearReceivedNotifications() => device.RemoveDisplayed();
    public void CancelAllScheduledNotifications() => device.CancelScheduled();

    public void ScheduleNotification(ScheduledLocalNotification notif)
    {
        var payload = new MutableDataContainer();
        payload.SetValue(kKeyPlacementId, notif.PlacementId);
        if (notif.CustomData != null) payload.SetValue(kKeyUserData, notif.CustomData.MutableDeepCopy());
        device.Post(notif.InstanceId, notif.TimeUntilFire, notif.Title, notif.Message, tickerText: notif.Message, LargeIcon, payload.ToJSON() ?? "");
    }

    public ReceivedLocalNotification? GetReceivedNotification()
    {
        if (device.LaunchNotification is not { } notification) return null;
        // Empty callback data is also what ScheduleNotification posts when the payload yields no
        // JSON, so the ID is kept and only the contents count as unknown.
        if (notification.CallbackData.Length == 0) return new(notification.Id, PlacementId: "unknown", CustomData: null);
        // A payload of {"placementid":"loot_box"} gives "loot_box" and, as the data key is
        // missing, an empty container instead of null.
        if (MutableDataContainer.JSONToMutableDataContainer(notification.CallbackData) is { } payload)
            return new(notification.Id, payload.GetStringValue(kKeyPlacementId, "unknown"), payload.GetDataContainerValue(kKeyUserData, new MutableDataContainer()));
        Snitch.LogError("Failed to parse the received notification's data container.");
        return new(notification.Id, PlacementId: "unknown", CustomData: null);
    }
}
