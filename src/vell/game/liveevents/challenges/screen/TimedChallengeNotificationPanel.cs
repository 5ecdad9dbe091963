using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.LiveEvents;

/// <summary>
/// Short notifications below the title, in front of everything else, when a challenge makes progress. Up to <see cref="maxActive"/>
/// are shown at a time, the rest are queued.
/// </summary>
public sealed class TimedChallengeNotificationPanel : Component
{
    internal const string Template = "Prefabs/UI/TimedChallengeNotificationPanel";

    /// <summary>The parameter by which the animators show the notifications and their backdrop.</summary>
    internal const string ActiveParameter = "Active";

    /// <summary>Inactive. Notifications are copies of it, because a copy of one that is still moving in would never reach its place.</summary>
    [Authored] public TimedChallengeNotificationPanelNotification PanelNotificationTemplate = null!;
    [Authored] public Animator backdrop = null!;

    /// <summary>The minimum time between the starts of two notifications, in seconds.</summary>
    [Authored] public float timeBetweenStarts = .1f;
    [Authored] public int maxActive = 4;

    [Inject] readonly Instantiator instantiator = null!;
    [InjectOptional] readonly BackButtonController? backButtonController;

    readonly Queue<ITimedChallengeInfo> queuedChallenges = [];
    readonly List<TimedChallengeNotificationPanelNotification> notifications = [];
    Routine? showRoutine;

    /// <summary>Whether a title, a question, a banner or a reward is on screen. No new notification may appear in front of it.</summary>
    bool IsScreenOccupied => backButtonController.IsAlive() && backButtonController.HideLenses.AnyLensesExist();

    public void ShowNotifications(ITimedChallengeInfo challenge)
    {
        // A queued notification will show the latest progress when it appears, so there is no need for a second one.
        if (queuedChallenges.Contains(challenge)) return;
        queuedChallenges.Enqueue(challenge);
        if (showRoutine is not { IsRunning: true }) StartRoutine(ref showRoutine, ShowAll());
    }

    IEnumerator ShowAll()
    {
        int nextIndex = 0;
        while (true)
        {
            // Shown only while a notification is in place. Notifications may wait for a reward to end, and the backdrop
            // alone would look like a smear behind it.
            backdrop.SetBool(ActiveParameter, notifications.Exists(static notification => notification.IsStaying));
            if (queuedChallenges.Count == 0 && notifications.TrueForAll(static notification => notification.IsDoneShowing())) break;
            if (queuedChallenges.Count == 0 || IsScreenOccupied || nextIndex < notifications.Count && !notifications[nextIndex].IsDoneShowing())
            {
                yield return null;
                continue;
            }
            if (nextIndex == notifications.Count) notifications.Add(instantiator.Copy(PanelNotificationTemplate, PanelNotificationTemplate.Transform.Parent));
            // The newest notification is at the top.
            notifications[nextIndex].Transform.SetAsFirstSibling();
            notifications[nextIndex].Reconfigure(queuedChallenges.Dequeue());
            notifications[nextIndex].Show();
            nextIndex = (nextIndex + 1) % maxActive;
            yield return new WaitRealSeconds(timeBetweenStarts);
        }
        foreach (var notification in notifications) notification.Object.SetActive(false);
    }
}
