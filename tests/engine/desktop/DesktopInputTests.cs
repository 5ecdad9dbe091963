using Microsoft.Xna.Framework.Input;

namespace Vell.Engine.Tests;

public class DesktopInputTests
{
    [Fact]
    public void What_is_typed_after_a_key_comes_after_it()
    {
        var (desktop, input) = (new DesktopInput(), new InputState());
        desktop.Type("ab");
        desktop.AnnounceKey();
        desktop.Type("c");
        desktop.AnnounceKey();
        desktop.KeyDown(Keys.Back);
        desktop.KeyDown(Keys.Enter);

        desktop.Fill(input);
        Assert.Equal(("ab", Key.Backspace), (string.Concat(input.Typed), Assert.Single(input.KeysPressed)));
        desktop.Fill(input);
        Assert.Equal(("c", Key.Enter), (string.Concat(input.Typed), Assert.Single(input.KeysPressed)));
        desktop.Fill(input);
        Assert.Empty(input.KeysPressed);
    }
}
