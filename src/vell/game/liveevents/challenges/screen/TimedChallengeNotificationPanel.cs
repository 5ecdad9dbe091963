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
    internal const string Template = "Prefabs/UI/TimedChallengeNotificationPanel", ActiveParameter = "Active";

    /// <summary>Inactive. Notifications are copies of it, because a copy of one that is still moving in would never reach its place.</summary>
    [Authored] public TimedChallengeNotificationPanelNotification PanelNotificationTemplate = null!;
    [Authored] public Animator backdrop = null!;

    /// <summary>The minimum time between the starts of two notifications, in seconds.</summary>
    [Authored] public float timeBetweenStarts = .1f;
    [Authored] public int maxActive = 4;

    [Inject] readonly Instantiator instantiator = null!;
    [InjectOptional] readonly BackButtonController? backButtonController;

    readonly Queue<ITimedChallengeInfo> waiting = [];
    readonly List<TimedChallengeNotificationPanelNotification> notifications = [];
    Routine? showing;

    /// <summary>Whether a title, a question, a banner or a reward is on screen. No new notification may appear in front of it.</summary>
    bool IsScreenOccupied => backButtonController.IsAlive() && backButtonController.HideLenses.AnyLensesExist();

    public void ShowNotifications(ITimedChallengeInfo challenge)
    {
        // A queued notification will show the latest progress when it appears, so there is no need for a second one.
        if (waiting.Contains(challenge)) return;
        waiting.Enqueue(challenge);
        if (showing is not { IsRunning: true }) StartRoutine(ref showing, ShowAll());
    }

    IEnumerator ShowAll()
    {
        int next = 0;
        while (true)
        {
            // Shown only while a notification is in place. Notifications may wait for a reward to end, and the backdrop
            // alone would look like a smear behind it.
            backdrop.SetBool(ActiveParameter, notifications.Exists(static notification => notification.IsStaying));
            if (waiting.Count == 0 && notifications.TrueForAll(static notification => notification.IsDoneShowing())) break;
            if (waiting.Count == 0 || IsScreenOccupied || next < notifications.Count && !notifications[next].IsDoneShowing())
            {
                yield return null;
                continue;
            }
            if (next == notifications.Count) notifications.Add(instantiator.Copy(PanelNotificationTemplate, PanelNotificationTemplate.Transform.Parent));
            notifications[next].Transform.SetAsFirstSibling();
            notifications[next].Reconfigure(waiting.Dequeue());
            notifications[next].Show();
            next = (next + 1) % maxActive;
            yield return new WaitRealSeconds(timeBetweenStarts);
        }
        foreach (var notification in notifications) notification.Object.SetActive(false);
    }
}
