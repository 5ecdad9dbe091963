namespace Vell.Engine.Tests;

public class ScreenInfoTests
{
    // The screen's sides have a ratio between 9:16 and 9:20.
    [Theory]
    [InlineData(562, 1101, 562, 1101, 0, 0)]
    [InlineData(1920, 1080, 608, 1080, 656, 0)]   // a wide window: bars left and right
    [InlineData(500, 1500, 500, 1111, 0, 194)]    // a very tall window: bars above and below
    [InlineData(0, 0, 1, 1, 0, 0)]                // a minimised window on some systems
    public void The_screen_is_the_largest_portrait_area_that_fits_into_the_window(int windowWidth, int windowHeight, int width, int height, int left, int top)
    {
        var screen = ScreenInfo.Fit(windowWidth, windowHeight, out int x, out int y);

        Assert.Equal((width, height, left, top), (screen.Width, screen.Height, x, y));
    }
}
