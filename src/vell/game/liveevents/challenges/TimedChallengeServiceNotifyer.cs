using Vell.Game.Tutorial;

namespace Vell.Game.LiveEvents;

/// <summary>Notifies the player of challenge progress, anywhere in the game.</summary>
public sealed class TimedChallengeServiceNotifyer : Component
{
    [Inject] readonly TimedChallengeNotificationPanel panel = null!;
    [InjectOptional] readonly TutorialTracker? tutorialTracker;

    /// <summary>Does nothing during the tutorial, so that new players learn one thing at a time.</summary>
    public void InformNotification(ITimedChallengeInfo timedChallengeInfo)
    {
        // Without a tracker, no tutorial is running.
        if (tutorialTracker is not { IsIdle: false }) panel.ShowNotifications(timedChallengeInfo);
    }
}
