using Kestra.Vantrel.Notifications;
using Vell.Framework.Data;

namespace Vell.Framework.Tests.Notifications;

public sealed class AndroidNotificationTests : IAndroidNotifications
{
    string callbackData = "";

    [Theory]
    [InlineData("""{"baseid":"crystal"}""", """{"baseid":"crystal"}""")]
    [InlineData(null, "{}")]
    public void What_a_notification_is_about_comes_back_with_the_player(string? data, string expected)
    {
        var native = new NativeAndroidLocalNotifications(this);
        native.ScheduleNotification(new(7, "loot_box_0", TimeSpan.FromHours(1), "Ready", "Come back", MutableDataContainer.JSONToMutableDataContainer(data)));
        var received = native.GetReceivedNotification()!;
        Assert.Equal((7, "loot_box_0", expected), (received.InstanceId, received.PlacementId, received.CustomData!.ToJSON()));

        callbackData = "rubbish";
        Assert.Equal(new ReceivedLocalNotification(7, "unknown", null), native.GetReceivedNotification());
    }

    (int Id, string CallbackData)? IAndroidNotifications.Opened => (7, callbackData);

    void IAndroidNotifications.Post(int id, TimeSpan delay, string title, string message, string tickerText, string largeIcon, string callbackData) =>
        this.callbackData = callbackData;

    void IAndroidNotifications.RemoveDisplayed() { }
    void IAndroidNotifications.CancelScheduled() { }
}
