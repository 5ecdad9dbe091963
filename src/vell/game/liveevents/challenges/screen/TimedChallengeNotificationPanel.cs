using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.LiveEvents;

/// <summary>Short notes below the title, over everything, when a challenge has come further. A few show at a time, the rest wait for room.</summary>
public sealed class TimedChallengeNotificationPanel : Component
{
    internal const string Template = "Prefabs/UI/TimedChallengeNotificationPanel", IsActive = "Active";

    /// <summary>Inactive; what is shown are copies of it. One of a note that is just coming would never find its place.</summary>
    [Authored] public TimedChallengeNotificationPanelNotification PanelNotificationTemplate = null!;
    [Authored] public Animator backdrop = null!;

    /// <summary>Seconds at least between two that come.</summary>
    [Authored] public float timeBetweenStarts = .1f;
    [Authored] public int maxActive = 4;

    [Inject] readonly Instantiator instantiator = null!;
    [InjectOptional] readonly BackButtonController? backButtonController;

    readonly Queue<ITimedChallengeInfo> waiting = [];
    readonly List<TimedChallengeNotificationPanelNotification> notifications = [];
    Routine? showing;

    /// <summary>A title, a question, a banner or a reward: nothing new comes in front of it.</summary>
    bool IsScreenOccupied => backButtonController.IsAlive() && backButtonController.HideLenses.AnyLensesExist();

    public void ShowNotifications(ITimedChallengeInfo toShow)
    {
        // It will say how far it has come by then.
        if (waiting.Contains(toShow)) return;
        waiting.Enqueue(toShow);
        if (showing is not { IsRunning: true }) StartRoutine(ref showing, ShowAll());
    }

    IEnumerator ShowAll()
    {
        int next = 0;
        while (true)
        {
            // Not for those that wait or have left: behind a reward it would be a smear.
            backdrop.SetBool(IsActive, notifications.Exists(static notification => notification.IsStaying));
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
