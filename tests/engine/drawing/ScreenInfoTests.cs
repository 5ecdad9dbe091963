namespace Vell.Engine.Tests;

public class ScreenInfoTests
{
    [Theory]
    [InlineData(562, 1101, 562, 1101, 0, 0)]
    [InlineData(1920, 1080, 608, 1080, 656, 0)]   // a wide window: bars left and right
    [InlineData(500, 1500, 500, 1111, 0, 194)]    // a very tall one: above and below
    [InlineData(0, 0, 1, 1, 0, 0)]                // on some systems a window that is put away
    public void The_screen_is_the_largest_portrait_that_fits(int windowWidth, int windowHeight, int width, int height, int left, int top)
    {
        var screen = ScreenInfo.Fit(windowWidth, windowHeight, out int x, out int y);

        Assert.Equal((width, height, left, top), (screen.Width, screen.Height, x, y));
    }
}
