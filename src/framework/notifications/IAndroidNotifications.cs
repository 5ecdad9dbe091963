namespace Kestra.Vantrel.Notifications;

/// <summary>The device's own notifications, which only builds for its platform bring along.</summary>
public interface IAndroidNotifications
{
    /// <summary>Without a sound, but with vibration and light, at about that time.</summary>
    /// <param name="callbackData">Comes back when the player opens the game from it.</param>
    void Post(int id, TimeSpan delay, string title, string message, string tickerText, string largeIcon, string callbackData);

    /// <summary>The notification that the game was opened from.</summary>
    (int Id, string CallbackData)? LaunchNotification { get; }
    void RemoveDisplayed();
    void CancelScheduled();
}
