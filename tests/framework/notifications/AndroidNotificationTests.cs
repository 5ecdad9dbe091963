/*
 * Checks scheduling and receiving of local notifications without a device. The test class itself
 * plays the Android side: Post records the delay and callback data, and LaunchNotification hands
 * the data back as if the player had opened the notification. So a notification must be scheduled
 * before it can be received with its data.
 */
using Kestra.Vantrel.Notifications;
using Vell.Engine.Testing;
using Vell.Framework.Data;

namespace Vell.Framework.Tests.Notifications;

public sealed class AndroidNotificationTests : IAndroidNotifications
{
    const int NotificationId = 7;

    readonly List<TimeSpan> delays = [];

    /// <summary>The data of the last notification. The player then opens the game from it.</summary>
    string callbackData = "";

    [Theory]
    [InlineData("""{"baseid":"crystal"}""", """{"baseid":"crystal"}""")]
    [InlineData(null, "{}")]
    public void The_custom_data_of_a_notification_is_returned_when_the_player_opens_it(string? data, string expected)
    {
        var native = new NativeAndroidLocalNotifications(this);
        // Posts to this class, which keeps the callback data; without custom data an empty object
        // comes back, not null.
        native.ScheduleNotification(new(NotificationId, "loot_box_0", TimeSpan.FromHours(1), "Ready", "Come back", MutableDataContainer.JSONToMutableDataContainer(data)));
        var received = native.GetReceivedNotification()!;
        Assert.Equal((NotificationId, "loot_box_0"), (received.InstanceId, received.PlacementId));
        Assert.Equal(expected, received.CustomData!.ToJSON());

        // The id arrives apart from the callback data, so it survives when that can't be read,
        // while the placement falls back to unknown.
        callbackData = "rubbish";
        Assert.Equal(new ReceivedLocalNotification(NotificationId, "unknown", CustomData: null), native.GetReceivedNotification());
    }

    [Fact]
    public void Notifications_can_be_scheduled_after_a_number_of_seconds_or_at_a_local_time()
    {
        using var test = new TestWorld();
        test.Scene.Container.Bind<INativeLocalNotificationService>().ToInstance(new NativeAndroidLocalNotifications(this));
        var service = test.Scene.Container.Instantiator.AddComponent<LocalNotificationService>(test.Scene.Create("Reminders"));
        service.ScheduleSimpleNotification("gift", "A gift", "Come and see", secondsFromNow: 90);
        // The clock of the test world is used, so that the delay comes out as two hours, 7200
        // seconds.
        service.ScheduleSimpleNotification("gift", "A gift", "Come and see", test.World.Time.Clock.GetLocalNow().DateTime.AddHours(2));
        Assert.Equal([90, 2 * 60 * 60], delays.Select(static delay => (int)Math.Round(delay.TotalSeconds)));
    }

    (int Id, string CallbackData)? IAndroidNotifications.LaunchNotification => (NotificationId, callbackData);

    void IAndroidNotifications.Post(int id, TimeSpan delay, string title, string message, string tickerText, string largeIcon, string callbackData)
    {
        this.callbackData = callbackData;
        delays.Add(delay);
    }

    /// <summary>
    /// Neither call is recorded, so the tests can't tell whether it was made.
    /// </summary>
    void IAndroidNotifications.RemoveDisplayed() { }
    void IAndroidNotifications.CancelScheduled() { }
}
