using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Tests.Menu;

public sealed class TemplateElementTests : IDisposable
{
    readonly TestScreen screen = new(new MatchGameTouchInputModule());

    public void Dispose() => screen.Dispose();

    /// <summary>
    /// Each row has an element's upper edge and height on the reference screen, which is 2202 units high, and on a screen of another height.
    /// The centre of an element of fixed size stays at the same fraction of the screen or panel around it, and so do both edges of an element that
    /// stretches. Elements at the screen's edges stay there.
    /// </summary>
    [Theory]
    [InlineData("fixed", 60, 120, 2002, 49.1f, 120)]
    [InlineData("fixed", 0, 200, 2502, 0, 200)]
    [InlineData("fixed", 1952, 250, 2002, 1752, 250)]
    [InlineData("fixed", 1041, 120, 2502, 1191, 120)]
    [InlineData("gives way", 404, 1500, 2502, 459, 1704.4f)]    // a list, which stretches with the screen
    [InlineData("inside", 500, 100, 2502, 574.9f, 100)]         // of fixed size, in a panel that stretches
    public void Elements_of_a_template_move_or_stretch_on_lower_and_higher_screens(string kind, float y, float height, int screenHeight, float expectedY, float expectedHeight)
    {
        var page = AddPage();
        var parent = kind == "inside" ? page.Child("Panel").StretchingArea(0, 300, 1125, 1600) : page;
        var node = kind == "gives way" ? parent.Child("List").StretchingArea(42, y, 1000, height) : parent.Child("Thing").At(42, y, 1000, height);
        Assert.Equal((42, y, height), Measure(node));

        screen.World.Screen = new(TestScreen.Width, screenHeight);
        screen.Step();
        var (x, top, measuredHeight) = Measure(node);
        Assert.Equal(42, x, .1f);
        Assert.Equal(expectedY, top, .1f);
        Assert.Equal(expectedHeight, measuredHeight, .1f);
    }

    [Fact]
    public void A_drop_down_closes_when_the_player_taps_an_option_or_outside_the_list()
    {
        var field = AddPage().Child("Field").At(100, 300, 800, 136).DropDown("One", "Two", "Three");
        screen.Step();
        screen.Tap(500, 360);
        Assert.True(field.IsOpen);
        // The second row: below the field, the list's edge and the first row.
        screen.Tap(500, 300 + 136 + 20 + 112 + 50);
        Assert.Equal((1, "Two"), (field.SelectedIndex, field.Caption!.Text));
        Assert.False(field.IsOpen);

        screen.Tap(500, 360);
        screen.Tap(500, 2000);
        Assert.Equal(1, field.SelectedIndex);
        Assert.False(field.IsOpen);
    }

    [Fact]
    public void Escape_closes_a_drop_down_list_after_it_was_scrolled()
    {
        var field = AddPage().Child("Field").At(100, 300, 800, 136).DropDown([.. Enumerable.Range(1, 30).Select(i => $"{i}")]);
        screen.Step();
        screen.Tap(500, 360);
        screen.Drag((500, 900), (500, 700));
        screen.Touch(TouchPhase.Ended, 500, 700);
        Assert.True(field.IsOpen);
        screen.Press(Key.Escape);
        Assert.False(field.IsOpen);
    }

    [Fact]
    public void Pressing_one_copy_of_a_button_does_not_change_the_other_copies()
    {
        var template = new TemplateNode(new("Button"), "Button", screen.World.Resources).Size(400, 164);
        template.Button(KitColor.Amber, "Go");
        var copies = new List<Button>();
        for (int i = 0; i < 2; i++)
        {
            var copy = Copier.Copy(template.Object);
            copy.Transform.SetParent(screen.Canvas.Transform, keepWorldPlace: false);
            ((UIRect)copy.Transform).AnchoredPosition = new(0, i * 400);
            copies.Add(copy.Get<Button>()!);
        }
        screen.Step();

        // Presses the upper copy, 400 units above the centre.
        screen.Touch(TouchPhase.Began, TestScreen.Width / 2, TestScreen.Height / 2 - 400);
        Assert.Equal("kit/frames/button_amber_pressed", copies[1].Image!.OverrideSprite!.Name);
        Assert.Null(copies[0].Image!.OverrideSprite);
        Assert.NotEqual(copies[0].Content!.AnchoredPosition, copies[1].Content!.AnchoredPosition);
    }

    TemplateNode AddPage()
    {
        var page = new TemplateNode(new("Page"), "Page", screen.World.Resources).Fill();
        page.Transform.SetParent(screen.Canvas.Transform, keepWorldPlace: false);
        return page;
    }

    /// <summary>Returns the left edge, upper edge and height of a node, in units from the upper left corner of the screen.</summary>
    (float X, float Y, float Height) Measure(TemplateNode node)
    {
        screen.Step();
        var canvas = (UIRect)screen.Canvas.Transform;
        var corner = canvas.ToLocal(node.Transform.ToWorld(new(node.UIRect.Rect.X, node.UIRect.Rect.Top, 0)));
        return (MathF.Round(corner.X - canvas.Rect.X, 1), MathF.Round(canvas.Rect.Top - corner.Y, 1), MathF.Round(node.UIRect.Rect.Height, 1));
    }
}
