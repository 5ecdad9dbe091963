/*
 * Runs one notification from its entrance to its exit. The panel calls Reconfigure and then Show,
 * which starts a routine that raises the animator's parameter, waits, lowers it and waits for the
 * exit to end. The panel polls IsDoneShowing to learn when this object can be used again.
 */
using System.Collections;
using System.Globalization;
using Vell.Framework.Localization;
using Vell.Game.Menu;

namespace Vell.Game.LiveEvents;

/// <summary>A notification that shows the progress of one challenge.</summary>
public sealed class TimedChallengeNotificationPanelNotification : Component
{
    /// <summary>
    /// Names the resting state in the state machine, for which the routine waits at its end.
    /// </summary>
    internal const string InactiveState = "TimedChallengeNotificationPanelNotificationInactive";

    [Authored] public Animator animator = null!;
    [Authored] public Image icon = null!;
    [Authored] public Label titleText = null!;
    [Authored] public Label descriptionText = null!;
    [Authored] public Label countText = null!;

    /// <summary>In seconds.</summary>
    [Authored] public float timeToShow = 3;

    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly RewardDescriptionService rewardDescriptions = null!;
    [Inject] readonly IAssetRetrievalService assets = null!;

    Routine? showRoutine;

    /// <summary>
    /// Takes a snapshot: the texts don't follow later progress by themselves.
    /// </summary>
    public void Reconfigure(ITimedChallengeInfo challenge)
    {
        icon.Sprite = assets.LoadAssetFromWeakReference<Sprite>(rewardDescriptions.GetPrimarySimpleAsset(avatarOverride: null, challenge.FixedReward));
        titleText.Text = UIText.Menu(challenge.TitleId).Localize(localizationHelper);
        descriptionText.Text = challenge.Describe(localizationHelper);
        countText.Text = string.Create(CultureInfo.InvariantCulture, $"{challenge.TimesCompleted.Current}/{challenge.TargetCompletion}");
    }

    public void Show()
    {
        // Needed on each call, because the template is inactive and the panel deactivates its
        // notifications when all are done.
        Object.SetActive(true);
        StopRoutine(showRoutine);
        StartRoutine(ref showRoutine, ShowNotification());
    }

    /// <summary>
    /// Also true before the first Show, and false during the exit, when IsStaying is already false.
    /// </summary>
    public bool IsDoneShowing() => showRoutine is not { IsRunning: true };

    /// <summary>Whether the notification is shown and hasn't begun to leave.</summary>
    public bool IsStaying => !IsDoneShowing() && animator.GetBool(TimedChallengeNotificationPanel.ActiveParameter);

    public IEnumerator ShowNotification()
    {
        animator.SetBool(TimedChallengeNotificationPanel.ActiveParameter, true);
        // The entrance counts towards this time. With 3 seconds here and an exit of .2, a
        // notification takes about 3.2 seconds.
        yield return new WaitRealSeconds(timeToShow);
        animator.SetBool(TimedChallengeNotificationPanel.ActiveParameter, false);
        while (!animator.IsInState(InactiveState) || animator.IsInTransition()) yield return null;
    }
}
