namespace Vell.Game.Menu;

/// <summary>A small badge that marks something new.</summary>
public sealed class NotificationBadge : VantrelInitializableBehaviour
{
    internal const string IsShown = "Active";

    [Authored] public Animator Animator = null!;
    [Authored] public Label BadgeText = null!;

    // The state may have changed while the badge was inactive.
    protected override void InitializedThenEnabled() => Animator.Evaluate(seconds: 0);

    public void SetActive(bool setTo) => Animator.SetBool(IsShown, setTo);
    public void UpdateBadgeText(string text = "!") => BadgeText.Text = text;
}
