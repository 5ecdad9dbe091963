using Vell.Engine.Testing;
using Vell.Framework.Presentation;
using static Vell.Framework.Presentation.SlidingCanvasScaler;

namespace Vell.Framework.Tests.Presentation;

public sealed class ScreenSizeTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    // The canvas is designed for 800 x 600 pixels. "match" is 0 to scale it by the width of the screen, and 1 to scale it by the height.
    [Theory]
    [InlineData(1600, 1200, ScreenMatchMode.Expand, 0, 2)]
    [InlineData(800, 1200, ScreenMatchMode.MatchWidthOrHeight, 0, 1)]
    [InlineData(800, 1200, ScreenMatchMode.MatchWidthOrHeight, 1, 2)]
    [InlineData(800, 1200, ScreenMatchMode.MatchWidthOrHeight, .5, 1.41421)]
    [InlineData(800, 1200, ScreenMatchMode.Expand, 0, 1)]
    [InlineData(800, 1200, ScreenMatchMode.Shrink, 0, 2)]
    public void A_canvas_is_scaled_to_the_screen_by_its_match_mode(int width, int height, ScreenMatchMode mode, float match, float scale)
    {
        test.World.Screen = new(width, height) { DotsPerInch = 200 };
        test.Add<Camera>();
        var scaler = test.Add<Canvas>().Object.Add<SlidingCanvasScaler>();
        (scaler.screenMatchMode, scaler.matchWidthOrHeight) = (mode, match);
        test.Step();

        var canvas = scaler.Get<Canvas>()!;
        Assert.Equal(scale, canvas.PixelsPerUnit, .001f);
        Assert.Equal(width / scale, canvas.Rect.Rect.Width, .1f);

        // An additional factor for the physical height of the screen: at 200 dots per inch, 1200 pixels are 6 inches.
        scaler.scaleFactorCurve = new() { ScaleFactorByHeightInches = Curve.Line(0, 1, 6, 3) };
        test.Step();
        Assert.Equal(scale * 3, canvas.PixelsPerUnit, .001f);
    }

    [Fact]
    public void The_drag_threshold_depends_on_the_pixel_density_and_size_of_the_screen()
    {
        // With an unknown pixel density, the threshold stays as it was.
        test.World.Screen = new(1080, 1920);
        var events = test.Add<EventSystem>();
        events.Object.Add<PhysicalDragThreshold>();
        test.Step();
        Assert.Equal(10, events.DragThreshold);

        // By default, a fifth of an inch, also after a change to another monitor.
        test.World.Screen = new(1080, 1920) { DotsPerInch = 440 };
        test.Step();
        Assert.Equal(440 / 5, events.DragThreshold);

        // By default, a fifth of the screen's diagonal.
        events.Object.Add<ScreenSizeDragThreshold>();
        test.Step();
        Assert.Equal(new Vector2(1080, 1920).Length() / 5, events.DragThreshold, .5f);
    }
}
