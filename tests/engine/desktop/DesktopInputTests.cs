using Microsoft.Xna.Framework.Input;

namespace Vell.Engine.Tests;

public class DesktopInputTests
{
    [Fact]
    public void Text_and_key_presses_arrive_in_the_order_in_which_they_were_typed()
    {
        var (desktop, input) = (new DesktopInput(), new InputState());
        // The window reports the place of a key press among the typed text first, and only later which key it was.
        desktop.Type("ab");
        desktop.MarkKeyPress();
        desktop.Type("c");
        desktop.MarkKeyPress();
        desktop.KeyDown(Keys.Back);
        desktop.KeyDown(Keys.Enter);

        // The "c" waits for the next frame: the game processes the text of a frame before its keys, so Backspace would delete it.
        desktop.Fill(input);
        Assert.Equal(("ab", Key.Backspace), (string.Concat(input.Typed), Assert.Single(input.KeysPressed)));
        desktop.Fill(input);
        Assert.Equal(("c", Key.Enter), (string.Concat(input.Typed), Assert.Single(input.KeysPressed)));
        desktop.Fill(input);
        Assert.Empty(input.KeysPressed);
    }
}
