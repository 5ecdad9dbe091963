namespace Vell.Game.Menu;

/// <summary>The small sign that something new waits.</summary>
public sealed class NotificationBadge : VantrelInitializableBehaviour
{
    internal const string IsShown = "Active";

    [Authored] public Animator Animator = null!;
    [Authored] public Label BadgeText = null!;

    public void SetActive(bool setTo) => Animator.SetBool(IsShown, setTo);
    public void UpdateBadgeText(string text = "!") => BadgeText.Text = text;
}
