namespace Vell.Game.Menu;

/// <summary>The small sign that something new waits.</summary>
public sealed class NotificationBadge : VantrelInitializableBehaviour
{
    internal const string IsShown = "Active";

    [Authored] public Animator Animator = null!;
    [Authored] public Label BadgeText = null!;

    // It may have changed while what carries it was away.
    protected override void InitializedThenEnabled() => Animator.Evaluate(0);

    public void SetActive(bool setTo) => Animator.SetBool(IsShown, setTo);
    public void UpdateBadgeText(string text = "!") => BadgeText.Text = text;
}
