using System.Globalization;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>A button that opens a part of the collection and shows how many items are new there.</summary>
public sealed class InventoryButton : VantrelInitializableBehaviour
{
    [Authored] public LayoutGroup ContentLayout = null!;
    [Authored] public Label ButtonText = null!;
    [Authored] public Button Button = null!;
    [Authored] public NotificationBadge NotificationBadge = null!;

    /// <param name="onClick">Added to the button's click handlers.</param>
    public void Configure(string name, Alignment alignment, Action onClick)
    {
        ContentLayout.ChildAlignment = alignment;
        ButtonText.Text = name;
        Button.OnClick += onClick;
    }

    public void UpdateNewCount(IReadOnlyList<ILens<ISelectableElement>> elements)
    {
        int count = elements.Count(static element => element.Data.IsNew);
        NotificationBadge.SetActive(count > 0);
        if (count > 0) NotificationBadge.UpdateBadgeText(count.ToString(CultureInfo.InvariantCulture));
    }
}
