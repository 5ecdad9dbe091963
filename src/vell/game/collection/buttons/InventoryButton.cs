using System.Globalization;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Leads to a part of the collection and counts what is new there.</summary>
public sealed class InventoryButton : VantrelInitializableBehaviour
{
    [Authored] public LayoutGroup ContentLayout = null!;
    [Authored] public Label ButtonText = null!;
    [Authored] public Button Button = null!;
    [Authored] public NotificationBadge NotificationBadge = null!;

    /// <param name="addToButton">Happens at a tap, after what was added before.</param>
    public void Configure(string name, Alignment alignment, Action addToButton)
    {
        ContentLayout.ChildAlignment = alignment;
        ButtonText.Text = name;
        Button.OnClick += addToButton;
    }

    public void UpdateNewCount(IReadOnlyList<ILens<ISelectableElement>> fromList)
    {
        int count = fromList.Count(static element => element.Data.IsNew);
        NotificationBadge.SetActive(count > 0);
        if (count > 0) NotificationBadge.UpdateBadgeText(count.ToString(CultureInfo.InvariantCulture));
    }
}
