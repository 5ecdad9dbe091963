using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Kestra.Vantrel.Notifications;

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
        device.Post(notif.InstanceId, notif.TimeUntilFire, notif.Title, notif.Message, notif.Message, LargeIcon, payload.ToJSON() ?? "");
    }

    public ReceivedLocalNotification? GetReceivedNotification()
    {
        if (device.LaunchNotification is not { } opened) return null;
        if (opened.CallbackData.Length == 0) return new(opened.Id, "unknown", null);
        if (MutableDataContainer.JSONToMutableDataContainer(opened.CallbackData) is { } payload)
            return new(opened.Id, payload.GetStringValue(kKeyPlacementId, "unknown"), payload.GetDataContainerValue(kKeyUserData, new MutableDataContainer()));
        Snitch.LogError("Failed to parse the received notification's data container.");
        return new(opened.Id, "unknown", null);
    }
}
