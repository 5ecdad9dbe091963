namespace Vell.Engine.Tests;

public class KeyboardLayoutTests
{
    [Theory]
    [InlineData('v', 25, 'v')]
    [InlineData('м', 25, 'v')]  // the Russian letter on the key V
    [InlineData('a', 20, 'a')]  // the letter A of a French keyboard, where an English one has Q
    [InlineData('é', 31, '\0')] // the French key 2, which is no letter on an English keyboard
    public void Shortcuts_use_the_typed_letter_or_on_non_Latin_layouts_the_position_of_the_key(int symbol, int scanCode, char expected) =>
        Assert.Equal(expected, KeyboardLayout.LetterOf(symbol, scanCode));
}
