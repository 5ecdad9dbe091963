using System.Globalization;

namespace Vell.Game.Menu;

/// <summary>A button for something that isn't always available. It waits beside the screen until <see cref="SetActive"/> lets it slide in.</summary>
public sealed class NavigableHomePanelButton : VantrelInitializableBehaviour
{
    internal const string IsShown = "Active";

    [Authored] public Button button = null!;
    [Authored] public Animator areaAnimator = null!;
    [Authored] public NotificationBadge notificationBadge = null!;

    public event Action? OnButtonPressed;

    public void SetActive(bool setTo) => areaAnimator.SetBool(IsShown, setTo);

    public void SetNotificationCount(int count)
    {
        notificationBadge.UpdateBadgeText(count.ToString(CultureInfo.InvariantCulture));
        notificationBadge.SetActive(count > 0);
    }

    /// <summary>Shows or hides an exclamation mark.</summary>
    public void SetNotification(bool setTo)
    {
        notificationBadge.UpdateBadgeText();
        notificationBadge.SetActive(setTo);
    }

    protected override void Initialized() => button.OnClick += () => OnButtonPressed?.Invoke();
}
