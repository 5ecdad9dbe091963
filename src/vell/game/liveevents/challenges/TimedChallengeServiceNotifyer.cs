using Vell.Game.Tutorial;

namespace Vell.Game.LiveEvents;

/// <summary>Tells the player of progress, wherever in the game that happens.</summary>
public sealed class TimedChallengeServiceNotifyer : Component
{
    [Inject] readonly TimedChallengeNotificationPanel panel = null!;
    [InjectOptional] readonly TutorialTracker? tutorialTracker;

    /// <summary>New players learn one thing at a time; challenges come later.</summary>
    public void InformNotification(ITimedChallengeInfo timedChallengeInfo)
    {
        if (tutorialTracker is not { IsIdle: false }) panel.ShowNotifications(timedChallengeInfo);
    }
}
