/*
 * Checks that setting the value of a Bar resizes its fill image at once, in proportion to the room
 * of 400 units.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.UI;

public class BarTests
{
    [Fact]
    public void The_fill_of_a_bar_follows_the_value_until_the_bar_is_nearly_empty()
    {
        using var screen = new TestScreen();
        var room = screen.Add(0, 0, 400, 40);
        var fill = screen.Add(0, 0, 400, 40, room).Add<Image>();
        // The round ends together are 48 wide.
        fill.Sprite = new("fill", PixelTexture.White, new(0, 0, 1, 1), size: new(100, 40), pivot: new(.5f), border: new(24, 0, 24, 0));
        var bar = room.Add<Bar>(bar => bar.Fill = fill);
        foreach (float value in (ReadOnlySpan<float>)[1, .5f, .1f])
        {
            bar.Value = value;
            // At .1 the fill is 40 wide, less than its borders of 24 on both sides need.
            Assert.Equal(400 * value, fill.Rect.Rect.Width, .01f);
        }
    }
}
