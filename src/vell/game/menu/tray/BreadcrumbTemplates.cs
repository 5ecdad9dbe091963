/*
 * Builds a notification badge and the breadcrumb panel as trees of nodes. Panel works from the
 * inside out: it creates icon and badge first, hands both to BreadcrumbComp, and hands that to
 * BreadcrumbPanel. The NotificationBadge extension also serves the tabs of the tray, so a change
 * to it shows in both places.
 */
namespace Vell.Game.Menu;

static class BreadcrumbTemplates
{
    /// <summary>
    /// Both transitions take no time. The pop comes from the clip of Shown, which scales the sign
    /// from .3 to 1 within .3 seconds.
    /// </summary>
    static readonly StateMachine badgeStates = new StateMachine("Badge")
        .Bool(Menu.NotificationBadge.IsShown)
        .State("Hidden", new Clip(1).Show("Sign", (0, 0)))
        .State("Shown", new Clip(.3f).Show("Sign", (0, 1)).Scale("Sign", (0, .3f), (.3f, 1, Ease.Back)))
        .Transition("Hidden", "Shown", duration: 0, Condition.True(Menu.NotificationBadge.IsShown))
        .Transition("Shown", "Hidden", duration: 0, Condition.False(Menu.NotificationBadge.IsShown));

    /// <summary>Builds a badge that can be shown and hidden. It looks best 72 wide.</summary>
    public static NotificationBadge NotificationBadge(this TemplateNode node)
    {
        // The clips find this child by its name, so both must match.
        var number = node.Child("Sign", active: false).Fill().Centered().Badge();
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (badgeStates, true));
        return node.Add<NotificationBadge>(notification => (notification.Animator, notification.BadgeText) = (animator, number));
    }

    [Template(BreadcrumbPanel.Template)]
    static void Panel(TemplateNode node)
    {
        node.Rect(Anchor.Center, 0, 0, 480, 120).Row(20);
        var comp = node.Child("Breadcrumb").PreferredSize(110, 110);
        var icon = comp.Child("Icon").Fill().Add<Image>(image => (image.PreserveAspect, image.RaycastTarget) = (true, false));
        var badge = comp.Child("Badge").Rect(Anchor.TopRight, 18, 18, 72, 72).NotificationBadge();
        var first = comp.Add<BreadcrumbComp>(breadcrumb => (breadcrumb.Image, breadcrumb.NotificationBadge) = (icon, badge));
        node.Add<BreadcrumbPanel>(panel => panel.BreadcrumbComp = first);
    }
}
