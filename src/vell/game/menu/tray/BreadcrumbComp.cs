using System.Globalization;

namespace Vell.Game.Menu;

/// <summary>Shows how many things of one kind are new. Hidden if there are none.</summary>
public sealed class BreadcrumbComp : Component
{
    [Authored] public NotificationBadge NotificationBadge = null!;
    [Authored] public Image Image = null!;

    public void Configure(Sprite avatar) => Image.Sprite = avatar;

    public void UpdateCount(int count)
    {
        Object.SetActive(count > 0);
        NotificationBadge.UpdateBadgeText(count.ToString(CultureInfo.InvariantCulture));
        NotificationBadge.SetActive(true);
    }
}
