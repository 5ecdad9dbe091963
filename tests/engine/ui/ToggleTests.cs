/*
 * Taps two grouped toggles and checks that switching one on switches the other off, with a log of
 * the change events as evidence.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.UI;

public class ToggleTests
{
    [Fact]
    public void Only_one_toggle_of_a_group_is_on_and_each_change_is_reported_once()
    {
        using var screen = new TestScreen();
        var group = screen.Canvas.Add<ToggleGroup>();
        var changes = new List<string>();
        var (first, second) = (AddToggle("first", y: 400), AddToggle("second", y: 600));
        first.IsOn = true;
        // Drops what switching the first toggle on has reported, so that the log holds only the
        // effects of the taps.
        changes.Clear();

        screen.Tap(150, 650);
        // A second tap on the toggle that is on must neither switch it off nor report anything.
        screen.Tap(150, 650);
        Assert.False(first.IsOn);
        Assert.True(second.IsOn);
        Assert.Same(second, group.Current);
        // The order matters: the old toggle reports before the new one.
        Assert.Equal(["first False", "second True"], changes);

        Toggle AddToggle(string name, float y)
        {
            var node = screen.Add(100, y, 200, 100);
            node.Add<Image>();
            var toggle = node.Add<Toggle>(toggle => toggle.Group = group);
            toggle.OnChanged += isOn => changes.Add($"{name} {isOn}");
            return toggle;
        }
    }
}
