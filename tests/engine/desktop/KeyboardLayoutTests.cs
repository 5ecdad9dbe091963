namespace Vell.Engine.Tests;

public class KeyboardLayoutTests
{
    [Theory]
    [InlineData('v', 25, 'v')]
    [InlineData('м', 25, 'v')]
    [InlineData('a', 20, 'a')]
    [InlineData('é', 31, '\0')]
    public void Shortcuts_go_by_the_letter_or_else_by_the_place(int symbol, int place, char expected) =>
        Assert.Equal(expected, KeyboardLayout.LetterOf(symbol, place));
}
