/*
 * Checks how a LineLayout divides the width of a row between an icon of fixed width and a text
 * that takes the rest, before and after the icon is hidden.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.UI;

public class LineLayoutTests
{
    [Fact]
    public void A_line_layout_shares_free_space_among_its_flexible_children()
    {
        using var screen = new TestScreen();
        const float RowWidth = 500, Padding = 20, Spacing = 10, IconWidth = 100;
        var row = screen.Add(0, 0, RowWidth, 500);
        row.Add<LineLayout>(line => (line.Spacing, line.Padding) = (Spacing, new(Padding)));
        var icon = AddChild(preferredWidth: IconWidth, flexibleWidth: -1);
        var text = AddChild(preferredWidth: 50, flexibleWidth: 1);
        screen.Step();

        Assert.Equal(IconWidth, icon.Rect.Width);
        // 500 less 40 for the padding, 100 for the icon and 10 for the spacing leaves 350.
        Assert.Equal(RowWidth - 2 * Padding - IconWidth - Spacing, text.Rect.Width);
        float rowLeft = ((UIRect)row.Transform).Rect.X;
        Assert.Equal(Padding + IconWidth + Spacing, text.LocalPosition.X + text.Rect.X - rowLeft, 3);

        // Hiding a child gives its space to the others, even if it has no active layout element.
        icon.Object.Get<LayoutElement>()!.Enabled = false;
        screen.Step();
        icon.Object.SetActive(false);
        screen.Step();
        // The spacing disappears with the icon, so the text gets 460.
        Assert.Equal(RowWidth - 2 * Padding, text.Rect.Width);

        // A negative width means no preference.
        UIRect AddChild(float preferredWidth, float flexibleWidth)
        {
            var child = row.CreateChild("Child", isRect: true);
            child.Add<LayoutElement>(element => (element.PreferredWidth, element.FlexibleWidth) = (preferredWidth, flexibleWidth));
            return (UIRect)child.Transform;
        }
    }
}
