namespace Vell.Game.LiveEvents;

/// <summary>Tells the player of progress, wherever in the game that happens.</summary>
public sealed class TimedChallengeServiceNotifyer : Component
{
    [Inject] readonly TimedChallengeNotificationPanel panel = null!;

    public void InformNotification(ITimedChallengeInfo timedChallengeInfo) => panel.ShowNotifications(timedChallengeInfo);
}
