namespace Kestra.Vantrel.Notifications;

/// <summary>The device's own notifications. Only builds for that platform implement them.</summary>
public interface IAndroidNotifications
{
    /// <summary>Schedules a notification after approximately this delay, with vibration and light, but without sound.</summary>
    /// <param name="callbackData">Returned to the game when the player opens it from the notification.</param>
    void Post(int id, TimeSpan delay, string title, string message, string tickerText, string largeIcon, string callbackData);

    /// <summary>The notification from which the game was opened. Null if it was opened in another way.</summary>
    (int Id, string CallbackData)? LaunchNotification { get; }
    void RemoveDisplayed();
    void CancelScheduled();
}
