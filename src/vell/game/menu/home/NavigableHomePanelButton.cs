using System.Globalization;

namespace Vell.Game.Menu;

/// <summary>A way from the home tab to something that isn't always there: it waits beside the screen until <see cref="SetActive"/> calls it in.</summary>
public sealed class NavigableHomePanelButton : VantrelInitializableBehaviour
{
    internal const string IsShown = "Active";

    [Authored] public Button button = null!;
    [Authored] public Animator areaAnimator = null!;
    [Authored] public NotificationBadge notificationBadge = null!;

    public event Action? OnButtonPressed;

    public void SetActive(bool setTo) => areaAnimator.SetBool(IsShown, setTo);

    public void SetNotificationCount(int setTo)
    {
        notificationBadge.UpdateBadgeText(setTo.ToString(CultureInfo.InvariantCulture));
        notificationBadge.SetActive(setTo > 0);
    }

    public void SetNotification(bool setTo)
    {
        notificationBadge.UpdateBadgeText();
        notificationBadge.SetActive(setTo);
    }

    protected override void Initialized() => button.OnClick += () => OnButtonPressed?.Invoke();
}
